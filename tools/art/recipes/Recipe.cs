using System.Globalization;

namespace ArtTool.Recipes;

/// <summary>One line of a recipe file: words, then key=value pairs, then indented lines below it.</summary>
public sealed class Recipe
{
    const string Large = "_2048";

    public string File = "";
    public int Line;
    public string Painter = "";
    public List<string> Words = [];
    public Dictionary<string, string> Options = [];
    public List<Recipe> Parts = [];

    /// <summary>Name of the sprite that is drawn.</summary>
    public string Name = "";

    /// <summary>
    /// Seed for random details. It depends only on the sprite's name, so a sprite looks the same at every build.
    /// </summary>
    public int Seed;

    public string Word(int index, string fallback = "") => index < Words.Count ? Words[index] : fallback;

    public string Text(string key, string fallback = "") => Options.GetValueOrDefault(key, fallback);

    public bool Has(string word) => Words.Contains(word);

    public float Number(string key, float fallback) => Options.TryGetValue(key, out var text) ? Parse(text) : fallback;

    public int Count(string key, int fallback) => (int)Number(key, fallback);

    public float NumberAt(int index, float fallback) => index < Words.Count ? Parse(Words[index]) : fallback;

    /// <summary>Returns the numbers in a text such as "3x2", "3x2x5", "1,0,-2" or "7".</summary>
    public float[] Numbers(string text) => [.. text.Split(text.Contains(',') ? ',' : 'x').Select(Parse)];

    /// <summary>Returns the option "size", in whole numbers.</summary>
    /// <param name="fallback">The size without this option, such as "128x128".</param>
    public (int Width, int Height) Size(string fallback)
    {
        var size = Numbers(Text("size", fallback));
        return ((int)size[0], (int)size[1]);
    }

    /// <summary>
    /// Returns the option "size" in pixels, for recipes that give it in units of the interface. See <see
    /// cref="Paint.Picture.Scale"/>.
    /// </summary>
    /// <inheritdoc cref="Size"/>
    public (int Width, int Height) ScaledSize(string fallback)
    {
        var (width, height) = Size(fallback);
        return (width * Paint.Picture.Scale, height * Paint.Picture.Scale);
    }

    public Recipe With(List<string> words) =>
        new()
        {
            File = File,
            Line = Line,
            Painter = Painter,
            Words = words,
            Options = Options,
            Parts = Parts,
        };

    public IEnumerable<string> AllWords() =>
        Words.Concat(Options.Values).Append(Painter).Concat(Parts.SelectMany(p => p.AllWords()));

    public RecipeException Fault(string reason) => new(File, Line, reason);

    float Parse(string text) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number)
            ? number
            : throw Fault($"\"{text}\" is not a number");

    /// <summary>
    /// Returns the recipe for a sprite of this name, with all placeholders filled in. "#" becomes the number at the end
    /// of the name. "a|b|c" becomes one of these, always the same one for a name; "a|b|c@2" chooses by the second digit
    /// of the number. A part with "from=3@2" is left out if that digit is below 3.
    /// </summary>
    public Recipe ForSprite(string name)
    {
        // "Hero3001_2048" is Hero3001 in another size, and must look the same.
        if (name.EndsWith(Large, StringComparison.Ordinal))
            name = name[..^Large.Length];
        var digits = name.Length;
        while (digits > 0 && char.IsAsciiDigit(name[digits - 1]))
            digits--;
        return FillPlaceholders(name, digits < name.Length ? name[digits..] : "1", Paint.Noise.Seed(name));
    }

    Recipe FillPlaceholders(string name, string number, int seed) =>
        new()
        {
            File = File,
            Line = Line,
            Painter = Painter,
            Seed = seed,
            Name = name,
            Words = [.. Words.Select((w, i) => Choose(InsertNumber(w, number), number, seed, i))],
            Options = Options
                .Where(o => o.Key != "from")
                .ToDictionary(o => o.Key, o => Choose(InsertNumber(o.Value, number), number, seed, o.Key[0])),
            Parts = [.. Parts.Where(p => p.IsUsedFor(number)).Select(p => p.FillPlaceholders(name, number, seed))],
        };

    /// <summary>Replaces "#" by the number, except in colours such as #D9B36A.</summary>
    static string InsertNumber(string word, string number) =>
        word.Length == 7 && word[0] == '#' ? word : word.Replace("#", number);

    /// <summary>Returns whether a part belongs to the sprite with this number, see <see cref="ForSprite"/>.</summary>
    bool IsUsedFor(string number)
    {
        if (!Options.TryGetValue("from", out var from) || from.Split('@') is not [var least, var place])
            return true;
        return Digit(number, place) >= Parse(least);
    }

    /// <summary>Returns a digit of the number, or 1 if the number is too short.</summary>
    /// <param name="digit">The position of the digit: "1" for the first.</param>
    int Digit(string number, string digit)
    {
        var index = (int)Parse(digit) - 1;
        return index >= 0 && index < number.Length ? number[index] - '0' : 1;
    }

    /// <summary>Returns one of the words that are separated by "|".</summary>
    /// <param name="place">Makes the random choice differ between the words of one recipe.</param>
    string Choose(string words, string number, int seed, int place)
    {
        if (!words.Contains('|'))
            return words;
        var parts = words.Split('@');
        var choices = parts[0].Split('|');
        return parts.Length > 1
            ? choices[Math.Clamp(Digit(number, parts[1]) - 1, 0, choices.Length - 1)]
            : choices[Paint.Noise.Hash(seed, place) % (uint)choices.Length];
    }

    /// <summary>Returns everything that decides what the picture looks like, for its cache key.</summary>
    public override string ToString() =>
        $"{Painter} {string.Join(' ', Words)} {string.Join(' ', Options.Select(o => o.Key + "=" + o.Value))}\n"
        + string.Concat(Parts.Select(p => " " + p));

    /// <summary>Reads a recipe in the short form of layouts, such as "icon:wheat" or "flat:night/40".</summary>
    public static Recipe Inline(string art, string file, int line)
    {
        var colon = art.IndexOf(':');
        return new()
        {
            File = file,
            Line = line,
            Painter = colon < 0 ? art : art[..colon],
            Words = colon < 0 ? [] : [.. art[(colon + 1)..].Split(':')],
        };
    }

    public static Recipe Read(string text, string file, int line)
    {
        var recipe = new Recipe { File = file, Line = line };
        foreach (var word in text.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            var equals = word.IndexOf('=');
            if (equals > 0)
                recipe.Options[word[..equals]] = word[(equals + 1)..];
            else if (recipe.Painter == "")
                recipe.Painter = word;
            else
                recipe.Words.Add(word);
        }
        return recipe;
    }
}
