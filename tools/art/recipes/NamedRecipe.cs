namespace ArtTool.Recipes;

/// <summary>A picture that must be drawn, with its name.</summary>
public sealed record NamedRecipe(string Name, Recipe Recipe);
