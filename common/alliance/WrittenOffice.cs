namespace Common;

/// <summary>
/// An office of an alliance, as messages and the player's properties contain it: "id;name;1" if the alliance has
/// created it itself, otherwise "id;name;0". Members without an office have an empty text.
/// </summary>
/// <param name="Name">The name that the alliance has chosen, or a text key.</param>
/// <param name="IsCustom">Whether the alliance has created the office itself.</param>
public sealed record WrittenOffice(int Id, string Name, bool IsCustom)
{
    public override string ToString() => $"{Id};{Name};{(IsCustom ? 1 : 0)}";

    /// <summary>Reads a text with an office. Returns null if it contains none.</summary>
    public static WrittenOffice? Read(string text) =>
        text.Split(';') is [var id, var name, var isCustom] && int.TryParse(id, out var number)
            ? new(number, name, isCustom != "0")
            : null;
}
