namespace Server;

/// <summary>Names travel unescaped inside texts that are cut at these marks.</summary>
public static class RoleName
{
    const int Longest = 14;
    const string Cuts = ",;|#@^<>";

    public static bool Fits(string name) =>
        name.Length is > 0 and <= Longest && !name.Any(c => char.IsControl(c) || Cuts.Contains(c));
}
