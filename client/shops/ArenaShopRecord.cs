namespace Ordovan.GameLogic.Net;

/// <summary>A slot in the arena shop.</summary>
public sealed class ArenaShopData : ShopPlaceData;

/// <summary>The record of what the arena shop offers the player.</summary>
public sealed class ArenaShopRecord() : Record<ArenaShopData>(RecordNameDefine.RECORDNAME_ARENASHOPREC)
{
    // ---------- not in use

    public ArenaShopData? GetData(int index) => m_data.Find(slot => slot.Index == index);

    public ArenaShopData? GetDataByRow(int row) => m_data.Find(slot => slot.Row == row);
}
