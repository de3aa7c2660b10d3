namespace Ordovan.GameLogic.Net;

/// <summary>Cards that the player holds and that are no heroes in his service: materials, fragments, equipment.</summary>
public sealed class MaterialCard : General
{
    /// <summary>The place in the view of materials.</summary>
    public int obj_index;

    public MaterialCard() { }

    public MaterialCard(HeroInfo? info, int amount, bool bHandBook, int nLevel, int soldierLvType) : base(info, bHandBook, nLevel, soldierLvType) =>
        nAmount = amount;

    public void Read(GameViewObj from, int index)
    {
        ReadCard(from);
        from.QueryPropStringW("Name", ref strName);
        from.QueryPropInt("Amount", ref nAmount);
        obj_index = index;
    }

    /// <summary>Fills what the server left out from the tables.</summary>
    public void SetConfigData(DSuperItemInfo fHeroInfo)
    {
        nCardType = (HeroManager.Card_Type)fHeroInfo.ItemType;
        if (nCharacterSuitID == 0) nCharacterSuitID = fHeroInfo.CharacterSuitID;
        if (nColor == 0) nColor = fHeroInfo.Color;
        if (strPicID.Length == 0) strPicID = fHeroInfo.IconPic ?? "";
    }
}

public sealed class MaterialDataView : DataView<MaterialCard>
{
    public MaterialDataView() : base(DataViewNameDefine.VIEWPORT_MATERIAL) => QueryData();

    protected override void ReadItemData(MaterialCard item, GameViewObj viewObj, int objIndex) => item.Read(viewObj, objIndex);
}
