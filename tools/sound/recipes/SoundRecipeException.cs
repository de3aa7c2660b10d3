namespace SoundTool;

public sealed class SoundRecipeException(string file, int line, string message) : Exception(message)
{
    public string File => file;
    public int Line => line;
}
