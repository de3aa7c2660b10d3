namespace ArtTool.Recipes;

/// <summary>An error in a recipe, with its file and line.</summary>
public sealed class RecipeException(string file, int line, string reason) : Exception(reason)
{
    public string File { get; } = file;
    public int Line { get; } = line;
}
