namespace Engine;

/// <summary>
/// The player's languages, the preferred one first, from the environment variables LANGUAGE, LC_ALL, LC_MESSAGES and
/// LANG.
/// </summary>
public static class SystemLanguages
{
    public static List<string> Of(Func<string, string?> variable)
    {
        var locale = (new string[] { "LC_ALL", "LC_MESSAGES", "LANG" })
            .Select(variable)
            .FirstOrDefault(static value => value is { Length: > 0 })
            ?? "";
        // With the locale "C" or "POSIX", which stands for no language, LANGUAGE is ignored too.
        if (locale is "C" or "POSIX")
            return [];
        return
        [
            .. (variable("LANGUAGE") ?? "")
                .Split(':')
                .Append(locale)
                .Select(static code => code.Split('.', '@')[0])
                .Where(static code => code is not ("" or "C" or "POSIX"))
                .Distinct(),
        ];
    }
}
