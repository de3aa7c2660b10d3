namespace Ordovan.GameLogic.Net;

/// <summary>A kind of medal that the player owns. How many copies they have is on its card in the bag.</summary>
public sealed class PlayerMedalData : IRecordRow
{
    /// <summary>The item id of the medal.</summary>
    public string ConfigID { get; set; } = "";

    /// <summary>1 if the player shows the medal to others, otherwise 0.</summary>
    public int IsShow { get; set; }

    public bool IsDisplayed => IsShow != 0;

    public void SetData(VarStore vStore, int row)
    {
        ConfigID = vStore.GetString();
        Source = vStore.GetShort();
        Suit = vStore.GetShort();
        IsShow = vStore.GetShort();
        LastIncTime = vStore.GetInt64();
    }

    // ---------- not in use

    /// <summary>How the player got the medal. Always 0.</summary>
    public int Source { get; set; }

    /// <summary>The set to which the medal belongs. Always 0.</summary>
    public int Suit { get; set; }

    /// <summary>The time at which the player last gained one of these medals. Always 0.</summary>
    public long LastIncTime { get; set; }
}

/// <summary>The record of the player's medals.</summary>
public sealed class PlayerMedalRecord() : Record<PlayerMedalData>(RecordNameDefine.RECORDNAME_MEDALS);
