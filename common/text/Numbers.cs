using System.Globalization;

namespace Common;

/// <summary>A parser for numbers in settings and messages.</summary>
static class Numbers
{
    /// <summary>Returns the whole number in a text, or 0 if the text is something else.</summary>
    public static int Read(string text) =>
        int.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : 0;
}
