namespace Ordovan.GameLogic.Net;

/// <summary>
/// A card that isn't a hero in the player's service, such as a material, a fragment or equipment. Windows also use it
/// for cards that the player can win.
/// </summary>
public sealed class MaterialCard : General
{
    /// <summary>The card's number in the server's list of the player's materials.</summary>
    public int obj_index;

    public MaterialCard() { }

    public MaterialCard(HeroInfo? info, int amount, bool bHandBook, int nLevel, int soldierLvType)
        : base(info, bHandBook, nLevel, soldierLvType) => nAmount = amount;

    public void Read(GameViewObj from, int index)
    {
        ReadCard(from);
        from.QueryPropStringW("Name", ref strName);
        from.QueryPropInt("Amount", ref nAmount);
        obj_index = index;
    }

    /// <summary>Fills in missing values from the tables.</summary>
    public void SetConfigData(DSuperItemInfo fHeroInfo)
    {
        nCardType = (Card_Type)fHeroInfo.ItemType;
        if (nCharacterSuitID == 0)
            nCharacterSuitID = fHeroInfo.CharacterSuitID;
        if (nColor == 0)
            nColor = fHeroInfo.Color;
        if (strPicID.Length == 0)
            strPicID = fHeroInfo.Icon ?? "";
    }
}

/// <summary>The player's cards other than heroes in their service, as the server sends them.</summary>
public sealed class MaterialDataView : DataView<MaterialCard>
{
    public MaterialDataView()
        : base(DataViewNameDefine.VIEWPORT_MATERIAL) => QueryData();

    protected override void ReadItemData(MaterialCard item, GameViewObj viewObj, int objIndex) =>
        item.Read(viewObj, objIndex);
}
