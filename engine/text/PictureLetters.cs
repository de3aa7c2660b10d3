namespace Engine;

/// <summary>
/// Letters from the range that no script uses, each of which keeps a place for a small picture. So an emoji is one letter for whoever
/// types: it is passed, selected and taken away as a whole.
/// </summary>
public static class PictureLetters
{
    public const char First = '\uE100', Last = '\uE1FF';
    /// <summary>As a part of the text's size.</summary>
    public const float Width = 1.25f;

    public static bool Is(int letter) => letter is >= First and <= Last;
}
