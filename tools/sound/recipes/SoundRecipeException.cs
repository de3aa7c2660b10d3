namespace SoundTool;

/// <summary>An error in a recipe file, with the number of its line.</summary>
public sealed class SoundRecipeException(string file, int line, string message) : Exception(message)
{
    public string File => file;
    public int Line => line;
}
