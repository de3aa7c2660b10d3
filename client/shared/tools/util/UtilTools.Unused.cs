namespace Ordovan.GameLogic.Tools;

// Members that nothing calls yet. To parse numbers, use Tolerant instead.
public sealed partial class UtilTools
{
    /// <summary>Returns the date and time at the server's location, independent of the player's time zone.</summary>
    public static DateTime ServerDate(long timestamp) => PayCards.DateAt(timestamp);

    public int IntParse(string? text, int fallback = 0) => Tolerant.Int(text, fallback);

    public long LongParse(string? text, long fallback = 0) => Tolerant.Long(text, fallback);

    public float FloatParse(string? text, float fallback = 0) => Tolerant.Float(text, fallback);

    public double DoubleParse(string? text, float fallback = 0) => Tolerant.Double(text, fallback);

    public bool BoolParse(string? text, bool fallback = false) => Tolerant.Bool(text, fallback);

    public byte ByteParse(string? text, byte fallback = 0) => Tolerant.Byte(text, fallback);

    public long[] ParseLongArray(string? text, char separator) =>
        ParseParts(text, separator, static part => Tolerant.Long(part));

    /// <summary>Parses an array of vectors. Unlike the other parsers, this throws if a part isn't a number.</summary>
    public Vector2[] ParseVector2Array(string? text, char separator) =>
        ParseParts(text, separator, API.StringHelper.ParseVector2);

    public Vector3[] ParseVector3Array(string? text, char separator) =>
        ParseParts(text, separator, API.StringHelper.ParseVector3);

    public string CurrencyToString(ulong amount) =>
        CurrencyToString((long)Math.Min(amount, long.MaxValue), force: false);

    public float KeepFloat(float value, int count) => MathHelper.KeepFloat(value, count);

    public float KeepOnePointNum(float value) => MathF.Truncate(value * 10) / 10;

    public bool FloatEquals(float a, float b, float tolerance) => MathHelper.FloatEquals(a, b, tolerance);

    public int Mergeint(int high, int low) => LaunchUtils.Mergeint(high, low);

    /// <summary>
    /// Advances the three colour parts, which go from 0 to 255, to the next colour in a fixed sequence, and returns it.
    /// </summary>
    public Color SetColorByTempValue(ref int r, ref int g, ref int b)
    {
        if (AddStep(ref b) && AddStep(ref g))
            r += COLOR_STEP;
        return new(r * COLOR_ELEMENT, g * COLOR_ELEMENT, b * COLOR_ELEMENT);

        static bool AddStep(ref int part)
        {
            var isOverLimit = part + COLOR_STEP > COLOR_LIMITE;
            part = isOverLimit ? 0 : part + COLOR_STEP;
            return isOverLimit;
        }
    }

    public void SetSortLayer(SceneObject? o, string sortingLayer)
    {
        if (o is not { Alive: true })
            return;
        var renderers = new List<MeshRenderer>();
        o.ListBelow(renderers);
        foreach (var renderer in renderers)
            renderer.SortingLayer = sortingLayer;
    }

    /// <summary>Returns whether an object is outside of the view of the world map's camera.</summary>
    public bool IsOutScreen(Transform transform) =>
        API.Camera.MainCamera?.ToScreen(transform.Position) is { } screenPosition
        && (
            screenPosition.X < 0
            || screenPosition.X > Screen.Width
            || screenPosition.Y < 0
            || screenPosition.Y > Screen.Height
        );

    public int GetRandom(int[]? values) => values is { Length: > 0 } ? values[GameLoop.Random.Next(values.Length)] : 0;

    public T[]? DeepCopy<T>(T[]? values) => values is null ? null : [.. values];

    public List<T>? DeepCopy<T>(List<T>? values) => values is null ? null : [.. values];

    const int COLOR_STEP = 10;
    const int COLOR_LIMITE = 255;
    const float COLOR_ELEMENT = 1f / COLOR_LIMITE;

    /// <summary>
    /// Returns whether the second time is on an earlier day than the first, in the server's calendar.
    /// </summary>
    public bool CompareTime(long first, long second) => ServerDate(second).Date < ServerDate(first).Date;
}
