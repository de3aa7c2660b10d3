using System.Globalization;

namespace Ordovan.GameLogic.Tools;

/// <summary>
/// Functions for short forms of large amounts, for durations, colours and layers, and for parsing configuration
/// columns.
/// </summary>
public sealed partial class UtilTools
{
    const int Thousand = 1_000;
    const int TenThousand = 10_000;
    const int Million = 1_000_000;

    /// <summary>A hundred million, despite the name.</summary>
    const int TenMillion = 100_000_000;

    const int Billion = 1_000_000_000;

    // ---------- reading columns

    public int[] ParseIntArray(string? text, char separator) =>
        ParseParts(text, separator, static part => Tolerant.Int(part));

    // ---------- amounts

    /// <summary>
    /// Shortens an amount, for example 12500 to 12.5k, or to ten thousands in languages that count this way. The result
    /// is cut to one decimal, never rounded up.
    /// </summary>
    /// <param name="force">Whether to use the smallest unit for any amount.</param>
    public string CurrencyToString(long amount, bool force)
    {
        if (Language.CountsInTenThousands)
        {
            if (!force && amount >= TenMillion)
                return API.Text.GetUIString("UIStrYi", FormatInUnit(amount, TenMillion));
            return force || amount >= TenThousand
                ? API.Text.GetUIString("UIStrWan", FormatInUnit(amount, TenThousand))
                : FormatPlain(amount);
        }
        return amount switch
        {
            >= Billion when !force => API.Text.GetUIString("UIStrBillion", FormatInUnit(amount, Billion)),
            >= Million when !force => API.Text.GetUIString("UIStrMillion", FormatInUnit(amount, Million)),
            >= Thousand => API.Text.GetUIString("UIStrThousand", FormatInUnit(amount, Thousand)),
            _ => force ? API.Text.GetUIString("UIStrThousand", FormatInUnit(amount, Thousand)) : FormatPlain(amount),
        };
    }

    // ---------- times

    /// <summary>
    /// Formats a duration as years of 365 days, days, hours, minutes and seconds, starting with the largest unit that
    /// is needed.
    /// </summary>
    public string ConvertSecondToDate(long seconds)
    {
        const int minute = 60;
        const int hour = 60 * minute;
        const int day = 24 * hour;
        const int year = 365 * day;
        var years = seconds / year;
        var days = seconds % year / day;
        var hours = seconds % day / hour;
        var minutes = seconds % hour / minute;
        var remainingSeconds = seconds % minute;
        return seconds switch
        {
            >= year => API.Text.GetUIString("TimeType4_ResourceBlock", years, days, hours, minutes, remainingSeconds),
            >= day => API.Text.GetUIString("TimeType0_ResourceBlock", days, hours, minutes, remainingSeconds),
            >= hour => API.Text.GetUIString("TimeType1_ResourceBlock", hours, minutes, remainingSeconds),
            >= minute => API.Text.GetUIString("TimeType2_ResourceBlock", minutes, remainingSeconds),
            >= 1 => API.Text.GetUIString("TimeType3_ResourceBlock", remainingSeconds),
            _ => FormatPlain(seconds),
        };
    }

    // ---------- colours

    /// <summary>Parses a colour such as "#72BD6A". Returns white for anything else.</summary>
    public Color ColorHx16toRGB(string? text)
    {
        const NumberStyles hex = NumberStyles.AllowHexSpecifier;
        return
            text?.Length >= 7
            && byte.TryParse(text.AsSpan(1, 2), hex, CultureInfo.InvariantCulture, out var r)
            && byte.TryParse(text.AsSpan(3, 2), hex, CultureInfo.InvariantCulture, out var g)
            && byte.TryParse(text.AsSpan(5, 2), hex, CultureInfo.InvariantCulture, out var b)
            ? new(r / 255f, g / 255f, b / 255f)
            : Colors.White;
    }

    // ---------- scene objects

    /// <summary>Sets the layer of an object and of everything below it.</summary>
    public void SetLayer(SceneObject target, string layerName) => SetLayer(target.Transform, Layers.Of(layerName));

    // ---------- helpers

    static T[] ParseParts<T>(string? text, char separator, Func<string, T> read) =>
        string.IsNullOrEmpty(text)
            ? []
            : Array.ConvertAll(text.Split(separator, StringSplitOptions.RemoveEmptyEntries), part => read(part));

    static string FormatInUnit(long amount, int unit)
    {
        var tenths = amount / (unit / 10);
        return (tenths / 10m).ToString("0.#", Language.Culture);
    }

    static string FormatPlain(long amount) => amount.ToString(CultureInfo.InvariantCulture);

    static void SetLayer(Transform transform, int layer)
    {
        transform.Owner.Layer = layer;
        for (var i = 0; i < transform.Count; i++)
            SetLayer(transform[i], layer);
    }
}
