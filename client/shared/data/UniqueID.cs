using System.Globalization;

namespace SysUtils;

/// <summary>The id of an object on the game server.</summary>
public readonly struct UniqueID(uint ident, uint serial) : IEquatable<UniqueID>
{
    public static readonly UniqueID zero;

    public readonly uint m_nIdent = ident;
    public readonly uint m_nSerial = serial;

    /// <summary>Returns whether this is the id for "no object".</summary>
    public bool IsNull() => m_nIdent == 0 && m_nSerial == 0;

    public bool EqualTo(UniqueID other) => m_nIdent == other.m_nIdent && m_nSerial == other.m_nSerial;

    public bool Equals(UniqueID other) => EqualTo(other);

    public override bool Equals(object? other) => other is UniqueID id && EqualTo(id);

    public override int GetHashCode() => unchecked((int)(m_nIdent + m_nSerial));

    public static bool operator ==(UniqueID a, UniqueID b) => a.EqualTo(b);

    public static bool operator !=(UniqueID a, UniqueID b) => !a.EqualTo(b);

    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"{m_nIdent}-{m_nSerial}");

    /// <summary>
    /// Parses an id such as "12-34". A text without "-" gives the null id. Throws if a part isn't a number.
    /// </summary>
    public static UniqueID FromString(string text)
    {
        var dash = text.IndexOf('-');
        return dash < 0
            ? zero
            : new(
                uint.Parse(text.AsSpan(0, dash), CultureInfo.InvariantCulture),
                uint.Parse(text.AsSpan(dash + 1), CultureInfo.InvariantCulture)
            );
    }

    // ---------- not in use

    public UniqueID Clone() => this;
}
