namespace Ordovan.GameLogic.Net;

/// <summary>A look for the inside of cities that the player owns.</summary>
public sealed class InnerSkinData : IRecordRow
{
    /// <summary>The id of the look.</summary>
    public int nStyle { get; private set; }

    public void SetData(VarStore vStore, int row) => nStyle = Tolerant.Int(vStore.GetString());
}

/// <summary>Not in use: the player's looks for the inside of cities.</summary>
public sealed class InnerSkinRecord() : Record<InnerSkinData>(RecordNameDefine.INNER_STYLE_RECORD);
