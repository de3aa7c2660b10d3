namespace Engine;

/// <summary>What the player reads, best first, where the system tells it in variables: LANGUAGE, LC_ALL, LC_MESSAGES, LANG.</summary>
public static class SystemLanguages
{
    public static List<string> Of(Func<string, string?> variable)
    {
        var locale = ((string[])["LC_ALL", "LC_MESSAGES", "LANG"]).Select(variable).FirstOrDefault(static value => value is { Length: > 0 }) ?? "";
        // Who asks for no language at all gets none of the list either.
        if (locale is "C" or "POSIX") return [];
        return [.. (variable("LANGUAGE") ?? "").Split(':').Append(locale)
            .Select(static code => code.Split('.', '@')[0]).Where(static code => code is not ("" or "C" or "POSIX")).Distinct()];
    }
}
