using System.Collections.Concurrent;

namespace ArtTool.Recipes;

/// <summary>
/// All recipe files. A line is NAME PAINTER words key=value. Lines below it with more indentation are its parts. There
/// are also these lines:
/// <code>
/// into PATH: the recipes after it draw sprites of that sheet
/// into PATH 100: the same, at 100 pixels per unit of the scene
/// into PATH/ each: the recipes after it draw separate pictures in that folder
/// into Languages/*/PATH each: pictures that differ between languages; "@KEY" in their recipes is a text
/// parts: the recipes after it are only used by others, and draw no pictures of their own
/// names FILE KEY: every value of this column in a table is the name of a picture that is needed
/// names a{1-3}_{b,c}: the same for all names that this pattern stands for
/// NAME same MODEL: the picture of a model that already has a recipe elsewhere
/// </code>
/// </summary>
public sealed class RecipeBook
{
    public Dictionary<string, Target> Targets { get; } = new(StringComparer.Ordinal);
    public List<(Target Target, string Table, string Key, string File, int Line)> Columns { get; } = [];

    /// <summary>The sheet for sprites whose recipe file names no other sheet.</summary>
    public const string CommonSheet = "Prefabs/UI/UIAtlas/Common";

    public Target TargetAt(string path, bool hasSeparateFiles = false)
    {
        if (!Targets.TryGetValue(path, out var target))
            Targets[path] = target = new(path, hasSeparateFiles);
        return target;
    }

    readonly ConcurrentDictionary<string, Recipe?> models = new(StringComparer.Ordinal);

    /// <summary>
    /// Returns the recipe of a model or of a hero's look, from any recipe file. A recipe named "Horse*" serves all
    /// names that begin with "Horse". Returns null if there is no recipe.
    /// </summary>
    public Recipe? FindModel(string name) =>
        models.GetOrAdd(name, _ =>
            Targets
                .Values.SelectMany(t => t.Recipes)
                .Where(r =>
                    r.Value.Painter is "model" or "look"
                    && (
                        r.Key == name
                        || r.Key.Length > 1
                            && r.Key[^1] == '*'
                            && name.StartsWith(r.Key[..^1], StringComparison.Ordinal)
                    )
                )
                .OrderByDescending(r => r.Key == name)
                .ThenByDescending(r => r.Key.Length)
                .Select(r => r.Value.ForSprite(name))
                .FirstOrDefault()
        );

    public void Read(string file)
    {
        var target = TargetAt(CommonSheet);
        var openRecipes = new Stack<(int Indent, Recipe Recipe)>();
        var number = 0;
        foreach (var raw in File.ReadLines(file))
        {
            number++;
            if (raw.StartsWith('#'))
                continue;
            var comment = raw.IndexOf(" # ", StringComparison.Ordinal);
            var text = (comment > 0 ? raw[..comment] : raw).TrimEnd();
            if (text.Length == 0)
                continue;

            var indent = text.Length - text.TrimStart().Length;
            while (openRecipes.Count > 0 && openRecipes.Peek().Indent >= indent)
                openRecipes.Pop();
            if (indent > 0 && openRecipes.Count == 0)
                throw new RecipeException(file, number, "an indented line needs a recipe above it");
            var words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (indent > 0)
            {
                var part = Recipe.Read(text, file, number);
                openRecipes.Peek().Recipe.Parts.Add(part);
                openRecipes.Push((indent, part));
            }
            else if (words[0] is "into" or "parts")
                target = ReadTarget(words, file, number);
            else if (words[0] == "names")
                ReadNames(target, words, file, number);
            else
            {
                if (words.Length < 2)
                    throw new RecipeException(file, number, $"\"{words[0]}\" needs a painter after it");
                var recipe = Recipe.Read(text[words[0].Length..], file, number);
                if (!target.Recipes.TryAdd(words[0], recipe))
                    throw new RecipeException(file, number, $"\"{words[0]}\" has a recipe already");
                openRecipes.Push((0, recipe));
            }
        }
    }

    /// <summary>
    /// Creates the recipes of pictures that differ between languages. Must be called after all files have been read.
    /// </summary>
    /// <param name="textOf">Returns the text for a language and a key.</param>
    public void AddLanguages(IEnumerable<string> languages, Func<string, string, string> textOf)
    {
        foreach (var shared in Targets.Values.Where(static target => target.Path.Contains("/*/")).ToList())
        {
            Targets.Remove(shared.Path);
            foreach (var language in languages)
            {
                var own = TargetAt(shared.Path.Replace("*", language), shared.HasSeparateFiles);
                foreach (var (name, recipe) in shared.Recipes)
                    own.Recipes.TryAdd(
                        name,
                        recipe.With([
                            .. recipe.Words.Select(word => word[0] == '@' ? textOf(language, word[1..]) : word),
                        ])
                    );
            }
        }
    }

    Target ReadTarget(string[] words, string file, int line)
    {
        if (words is ["parts"])
            return TargetAt("");
        if (words.Length is < 2 or > 3)
            throw new RecipeException(
                file,
                line,
                "\"into\" needs a path, and may have \"each\" or the pixels of one unit behind it"
            );
        var target = TargetAt(words[1].TrimEnd('/'), words is [_, _, "each"]);
        if (words.Length == 3 && !target.HasSeparateFiles)
            (target.PixelsPerUnit, target.InScene) = int.TryParse(words[2], out var pixels)
                ? (pixels, true)
                : throw new RecipeException(file, line, "\"each\" or the pixels of one unit expected");
        return target;
    }

    void ReadNames(Target target, string[] words, string file, int line)
    {
        if (words.Length == 2)
            foreach (var name in Expand(words[1]))
                target.UsedNames.TryAdd(name, (file, line));
        else if (words.Length == 3)
            Columns.Add((target, words[1], words[2], file, line));
        else
            throw new RecipeException(file, line, "\"names\" needs a table file and a column, or one pattern");
    }

    /// <summary>Returns all names that a pattern such as "a{1-3}_{b,c}" stands for.</summary>
    static IEnumerable<string> Expand(string pattern)
    {
        int openBrace = pattern.IndexOf('{');
        int closeBrace = pattern.IndexOf('}');
        if (openBrace < 0 || closeBrace < openBrace)
            return [pattern];
        var inside = pattern[(openBrace + 1)..closeBrace];
        var choices =
            inside.Split('-') is [var low, var high]
            && int.TryParse(low, out var first)
            && int.TryParse(high, out var last)
                ? Enumerable.Range(first, last - first + 1).Select(n => n.ToString())
                : inside.Split(',');
        return choices.SelectMany(choice => Expand(pattern[..openBrace] + choice + pattern[(closeBrace + 1)..]));
    }

    /// <summary>
    /// Returns all pictures that must be drawn for a target. A name such as "icon:wheat" is a recipe by itself.
    /// </summary>
    public IEnumerable<NamedRecipe> Pictures(Target target)
    {
        if (target.Path == "")
            yield break;
        var names = target
            .Recipes.Keys.Where(n => !n.EndsWith('*'))
            .Concat(target.UsedNames.Keys)
            .Distinct(StringComparer.Ordinal)
            .Order(StringComparer.Ordinal);
        foreach (var name in names)
        {
            var recipe = name.Contains(':')
                ? Recipe.Inline(name, target.UsedNames[name].File, target.UsedNames[name].Line)
                : target.Find(name);
            if (recipe?.ForSprite(name) is not { } own)
                continue;
            // "same Castle" is the picture of that model again. With the model's own recipe it is drawn only once.
            yield return new(
                name,
                own.Painter == "same"
                    ? FindModel(own.Word(0)) ?? throw own.Fault($"there is no model \"{own.Word(0)}\"")
                    : own
            );
        }
    }
}
