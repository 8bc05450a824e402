namespace Art;

/// <summary>How large everything that lives is drawn beside houses and homes, which fill their cells. True to scale it would look lost.</summary>
public static class Sizes
{
    public const float Animal = 1.6f, Person = 1.6f, Car = 1.35f, Bowl = 1.1f;
}
