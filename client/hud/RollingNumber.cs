namespace Ordovan.GameLogic.UI;

/// <summary>
/// The component that animates the number in the text beside it when its value changes, and highlights it while it
/// grows.
/// </summary>
public sealed class RollingNumber : Component
{
    const float Seconds = 0.7f;
    static readonly Color glow = new(0.55f, 0.95f, 0.6f);

    Func<long, string> format = static value => Wording.FullAmount(value);
    Color normalColor;
    long from;
    long to;
    long shown;
    float elapsed;
    bool hasValue;

    /// <summary>Shows a number in a text. If another number was there before, the change is animated.</summary>
    /// <param name="format">Formats the value.</param>
    public static void Show(CText text, long value, Func<long, string> format)
    {
        var number = text.Owner.Get<RollingNumber>() ?? text.Owner.Add<RollingNumber>();
        number.format = format;
        number.Roll(text, value);
    }

    void Roll(CText text, long value)
    {
        if (!hasValue)
            normalColor = text.Color;
        // Don't animate the first value, a change of the limit alone, or a value that is already shown.
        if (!hasValue || value == to || value == shown)
        {
            hasValue = true;
            from = value;
            to = value;
            shown = value;
            text.text = format(value);
            Rest(text);
            return;
        }
        from = shown;
        to = value;
        elapsed = 0;
        Enabled = true;
    }

    protected override void WhenFrame()
    {
        if (Owner.Get<CText>() is not { } text)
        {
            Enabled = false;
            return;
        }
        elapsed += Time.Delta;
        var part = Math.Min(1, elapsed / Seconds);
        shown = part >= 1 ? to : from + (long)((to - from) * (1 - MathF.Pow(1 - part, 3)));
        text.text = format(shown);
        if (part >= 1)
            Rest(text);
        else if (to > from)
            text.Color = Blend(glow, normalColor, part);
    }

    static Color Blend(Color a, Color b, float part) =>
        new(a.R + (b.R - a.R) * part, a.G + (b.G - a.G) * part, a.B + (b.B - a.B) * part, a.A + (b.A - a.A) * part);

    void Rest(CText text)
    {
        text.Color = normalColor;
        Enabled = false;
    }
}
