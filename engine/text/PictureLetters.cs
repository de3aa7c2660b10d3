namespace Engine;

/// <summary>
/// Characters from the private use area that stand for small pictures. An emoji is therefore one letter for a player
/// who types: the caret skips it, and it is selected and deleted as a whole.
/// </summary>
public static class PictureLetters
{
    public const char First = '\uE100';
    public const char Last = '\uE1FF';

    /// <summary>The width of a picture, as a factor of the text size.</summary>
    public const float Width = 1.25f;

    public static bool Is(int letter) => letter is >= First and <= Last;
}
