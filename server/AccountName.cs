namespace Server;

/// <summary>One account however its name is typed: "Änne" and "ÄNNE" are the same. Elsewhere the names are compared as they stand.</summary>
public static class AccountName
{
    const int Longest = 64;

    /// <summary>The form in which it is kept; null when it is none.</summary>
    public static string? Of(string typed)
    {
        if (typed.Length > Longest || typed.Any(char.IsControl)) return null;
        var name = typed.Trim().Replace('İ', 'i').ToLowerInvariant();
        return name.Length > 0 ? name : null;
    }
}
