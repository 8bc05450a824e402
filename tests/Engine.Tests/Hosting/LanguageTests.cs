namespace Engine.Tests;

public class LanguageTests
{
    [Theory]
    [InlineData("LANG=de_AT.UTF-8", "de")]
    [InlineData("LANG=de_AT.UTF-8 LC_ALL=pl_PL", "pl")]
    [InlineData("LANG=de_AT.UTF-8 LANGUAGE=fr:pt_BR:de", "fr pt de")]
    [InlineData("LANG=C.UTF-8 LANGUAGE=fr", "")]
    [InlineData("LANG= LC_MESSAGES=es@modern", "es")]
    [InlineData("", "")]
    public void Environment_variables_give_the_languages_of_the_user(string variables, string codes)
    {
        var values = variables.Split(' ').Select(variable => variable.Split('=')).Where(pair => pair.Length == 2)
            .ToDictionary(pair => pair[0], pair => pair[1]);
        Assert.Equal(codes, string.Join(' ', SystemLanguages.ToCodes(SystemLanguages.GetUnixNames(values.GetValueOrDefault))));
    }
}
