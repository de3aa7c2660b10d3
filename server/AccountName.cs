namespace Server;

/// <summary>The normal form of account names, in which "Änne" and "ÄNNE" are the same account.</summary>
public static class AccountName
{
    const int MaxLength = 64;

    /// <summary>Returns the form in which the name is stored, or null if it isn't valid.</summary>
    public static string? Of(string typed)
    {
        if (typed.Length > MaxLength || typed.Any(char.IsControl))
            return null;
        var name = typed.Trim().Replace('İ', 'i').ToLowerInvariant();
        return name.Length > 0 ? name : null;
    }
}
