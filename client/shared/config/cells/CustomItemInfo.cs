using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>A column with several values in one text, such as an item and its count.</summary>
public abstract class CustomItemInfo
{
    /// <summary>Fills the cell from its text.</summary>
    public abstract void SetValue(string? strValue);

    /// <summary>Splits a text at its colon. Returns false if it has none.</summary>
    protected static bool Pair(string? text, out string key, out string value)
    {
        key = value = "";
        if (string.IsNullOrEmpty(text))
            return false;
        var parts = text.Split(':');
        if (parts.Length < 2)
        {
            Tolerant.Unreadable?.Invoke(text);
            return false;
        }
        key = parts[0];
        value = parts[1];
        return true;
    }
}

/// <summary>Two numbers, written as 1:2.</summary>
[MemoryPackable]
public sealed partial class II_ItemInfo : CustomItemInfo
{
    /// <summary>The number before the colon, often a type of resource.</summary>
    public int ItemName { get; set; }

    /// <summary>The number after the colon, often an amount.</summary>
    public int ItemVaule { get; set; }

    public override void SetValue(string? strValue)
    {
        if (Pair(strValue, out var key, out var value))
        {
            ItemName = Tolerant.Int(key);
            ItemVaule = Tolerant.Int(value);
        }
    }
}

/// <summary>A number and a text, written as 1:text.</summary>
[MemoryPackable]
public sealed partial class IS_ItemInfo : CustomItemInfo
{
    /// <summary>The number before the colon.</summary>
    public int ItemName { get; set; }

    /// <summary>The text after the colon.</summary>
    public string? ItemVaule { get; set; }

    public override void SetValue(string? strValue)
    {
        if (Pair(strValue, out var key, out var value))
        {
            ItemName = Tolerant.Int(key);
            ItemVaule = value;
        }
    }
}

/// <summary>A text and a number, for example an item and its count, written as item:1.</summary>
[MemoryPackable]
public sealed partial class SI_ItemInfo : CustomItemInfo
{
    /// <summary>The text before the colon, often the id of an item.</summary>
    public string? ItemName { get; set; }

    /// <summary>The number after the colon, often an amount.</summary>
    public int ItemVaule { get; set; }

    public override void SetValue(string? strValue)
    {
        if (Pair(strValue, out var key, out var value))
        {
            ItemName = key;
            ItemVaule = Tolerant.Int(value);
        }
    }
}

/// <summary>Two texts, written as name:text.</summary>
[MemoryPackable]
public sealed partial class SS_ItemInfo : CustomItemInfo
{
    /// <summary>The text before the colon.</summary>
    public string? ItemName { get; set; }

    /// <summary>The text after the colon.</summary>
    public string? ItemVaule { get; set; }

    public override void SetValue(string? strValue)
    {
        if (Pair(strValue, out var key, out var value))
        {
            ItemName = key;
            ItemVaule = value;
        }
    }
}

/// <summary>A text and a decimal number, written as name:1.5.</summary>
[MemoryPackable]
public sealed partial class SF_ItemInfo : CustomItemInfo
{
    /// <summary>The text before the colon.</summary>
    public string? ItemName { get; set; }

    /// <summary>The number after the colon.</summary>
    public float ItemVaule { get; set; }

    public override void SetValue(string? strValue)
    {
        if (Pair(strValue, out var key, out var value))
        {
            ItemName = key;
            ItemVaule = Tolerant.Float(value);
        }
    }
}

/// <summary>Two decimal numbers, written as 1.5:2.5.</summary>
[MemoryPackable]
public sealed partial class FF_ItemInfo : CustomItemInfo
{
    /// <summary>The number before the colon.</summary>
    public float ItemName { get; set; }

    /// <summary>The number after the colon.</summary>
    public float ItemVaule { get; set; }

    public override void SetValue(string? strValue)
    {
        if (Pair(strValue, out var key, out var value))
        {
            ItemName = Tolerant.Float(key);
            ItemVaule = Tolerant.Float(value);
        }
    }
}
