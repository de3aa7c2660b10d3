namespace Ordovan.GameLogic.Service;

/// <summary>The equipment of the heroes.</summary>
public sealed class HeroEquipDataService : HeroRecordService
{
    readonly RecordsByHero<HeroEquipRecord, HeroEquipRecordInfo> equipment = new(static hero => new(hero));

    /// <summary>How many pieces the heroes wear, by the piece's ID.</summary>
    public Dictionary<string, int> HeroEquipCount =>
        equipment
            .All.Values.SelectMany(static record => record.Data)
            .CountBy(static piece => piece.EquipID)
            .ToDictionary();

    public void QueryAllHeroEquipRecordData() => equipment.QueryAll();

    public void QueryHeroEquipRecordData(int objIndex) => equipment.Query(objIndex);

    /// <summary>Returns a hero's equipment, or null if it hasn't been read yet.</summary>
    /// <param name="objIndex">The hero's slot.</param>
    public HeroEquipRecord? GetEquipRecord(int objIndex) => equipment.Find(objIndex);

    /// <summary>Returns the id of the piece that a hero wears, or null. A hero can wear only one.</summary>
    public string? GetWornPiece(General hero) => GetEquipRecord(hero.objIndex)?.Data.FirstOrDefault()?.EquipID;

    /// <summary>Returns the heroes who wear this piece.</summary>
    public List<General> GetGeneralListByEquip(string equipID) =>
        equipment.FindHeroes(piece => piece.EquipID == equipID);

    public void SendEquipAddMsg(string heroUID, string itemID) =>
        Helper.Net.Send(HeroEquipC2S.CS_SUB_MSG_EQUIPMENT_ADD, new ChangeEquipment { Hero = heroUID, Piece = itemID });

    public void SendEquipRemoveMsg(string heroUID, string itemID) =>
        Helper.Net.Send(
            HeroEquipC2S.CS_SUB_MSG_EQUIPMENT_REMOVE,
            new ChangeEquipment { Hero = heroUID, Piece = itemID }
        );

    /// <summary>
    /// Forges a piece of equipment, which goes to the bag. <see cref="DropItemDataService"/> then shows it.
    /// </summary>
    /// <param name="comID">The ID of the recipe.</param>
    public void SendEquipCompoundMsg(int comID, string targetEquipID) =>
        Helper.Net.Send(
            HeroEquipComoundC2S.CS_SUB_MSG_EQUIPMENT_COMPOSE,
            new ForgePiece { Recipe = comID, NewPiece = targetEquipID }
        );

    /// <summary>Forges a piece that the hero puts on immediately.</summary>
    /// <param name="srcEquipID">The hero's current piece, which is used up for the new one.</param>
    public void SendEquipCompoundMsg(int comID, string targetEquipID, string targetHeroUID, string srcEquipID) =>
        Helper.Net.Send(
            HeroEquipComoundC2S.CS_SUB_MSG_EQUIPMENT_COMPOSE_WEAR,
            new ForgeFromWornPiece
            {
                Recipe = comID,
                NewPiece = targetEquipID,
                Hero = targetHeroUID,
                WornPiece = srcEquipID,
            }
        );

    protected override void Query(int objIndex) => equipment.Query(objIndex);

    protected override void Clear() => equipment.Clear();

    // ---------- not in use

    /// <summary>The equipment, by the hero's slot.</summary>
    public Dictionary<int, HeroEquipRecord> HeroEquipRecordDic => equipment.All;
}
