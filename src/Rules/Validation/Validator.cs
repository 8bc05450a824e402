namespace com.bcv.qx.shared_session.validator;

/// <summary>A sentence that says what is wrong.</summary>
public class ValidationError(string explanation)
{
    string explanation = explanation;

    public string getExplanation() => explanation;
    public void setExplanation(string explanation) => this.explanation = explanation;
}

/// <summary>The result of a check.</summary>
public class Result
{
    /// <summary>All errors, also those that do not make the result invalid.</summary>
    readonly List<ValidationError> errors = [];
    /// <summary>False when an error was found that makes the result invalid.</summary>
    bool state = true;

    /// <summary>Whether no error was found that makes the result invalid.</summary>
    public bool isValid() => state;
    /// <summary>Changes whether the result is valid. The errors stay.</summary>
    public void setState(bool state) => this.state = state;
    /// <summary>All errors, also those that do not make the result invalid.</summary>
    public List<ValidationError> getErrors() => errors;

    /// <summary>Adds an error, but leaves the result valid. To make it invalid, pass a text instead.</summary>
    public void addError(ValidationError e) => errors.Add(e);

    /// <summary>Adds an error, and makes the result invalid.</summary>
    public void addError(string message)
    {
        state = false;
        errors.Add(new ValidationError(message));
    }
}

/// <summary>Checks whether the game can be played with this game data.</summary>
public class Validator : SessionHandler
{
    public Validator(AllGameData gd, AllPlayerState ps, string? uid = null) : base(gd, ps, uid) { }

    /// <summary>
    /// Checks that the playable area is no line or point and begins at y = 0, and that the barn has upgrades. Reports all errors, not only
    /// the first.
    /// </summary>
    public Result validateGameData()
    {
        var result = new Result();
        var area = data.getWorld().getPlayableArea();
        if (area.getBottomRightY() != 0)
            result.addError("Bottom's y coordinate should always be 0");
        if (area.getBottomRightX() == area.getTopLeftX() || area.getBottomRightY() == area.getTopLeftY())
            result.addError("Playable area seems to be unplayable: either its a one point in coordination system or a line");
        if (data.getBarnUpgrades().Count == 0)
            result.addError("There is no any info on barn upgrades in game");
        return result;
    }
}
