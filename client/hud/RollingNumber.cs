namespace Ordovan.GameLogic.UI;

/// <summary>
/// The component that animates the number in the text beside it when its value changes, and highlights it while it
/// grows.
/// </summary>
public sealed class RollingNumber : Component
{
    const float AnimationSeconds = 0.7f;
    static readonly Color growthColor = new(0.55f, 0.95f, 0.6f);

    Func<long, string> format = static value => Wording.FullAmount(value);
    Color normalColor;
    long startValue;
    long endValue;
    long shownValue;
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
        // Don't animate the first value, a value that is already shown, or a change of the format alone, such as a new
        // limit behind the number.
        if (!hasValue || value == endValue || value == shownValue)
        {
            hasValue = true;
            startValue = value;
            endValue = value;
            shownValue = value;
            text.text = format(value);
            EndAnimation(text);
            return;
        }
        startValue = shownValue;
        endValue = value;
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
        var progress = Math.Min(1, elapsed / AnimationSeconds);
        shownValue =
            progress >= 1 ? endValue : startValue + (long)((endValue - startValue) * (1 - MathF.Pow(1 - progress, 3)));
        text.text = format(shownValue);
        if (progress >= 1)
            EndAnimation(text);
        else if (endValue > startValue)
            text.Color = Blend(growthColor, normalColor, progress);
    }

    static Color Blend(Color a, Color b, float progress) =>
        new(
            a.R + (b.R - a.R) * progress,
            a.G + (b.G - a.G) * progress,
            a.B + (b.B - a.B) * progress,
            a.A + (b.A - a.A) * progress
        );

    void EndAnimation(CText text)
    {
        text.Color = normalColor;
        Enabled = false;
    }
}
