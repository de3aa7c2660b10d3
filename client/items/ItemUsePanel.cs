namespace Ordovan.GameLogic.UI;

/// <summary>An item that the player has, with the view that fits its use.</summary>
[Layout("ItemUsePanel")]
public sealed partial class ItemUsePanel : IPanel
{
    /// <summary>Raised when the player uses an item. Values: the item's id and the amount.</summary>
    public const int ON_USE_ITEM = 1000;

    /// <summary>The ways to use an item. Values from 0 on are those in the table of items.</summary>
    public enum UseType
    {
        /// <summary>A part from which equipment is made.</summary>
        EquipMat = -4,

        /// <summary>Equipment that a hero wears.</summary>
        UseEquip = -3,

        /// <summary>Equipment that no hero wears.</summary>
        ShowEquip = -2,

        /// <summary>A medal.</summary>
        Collections = -1,

        /// <summary>The item can't be used here.</summary>
        CantUse = 0,

        /// <summary>The player uses one item at a time.</summary>
        OnlyOne = 1,

        /// <summary>The player chooses how many of the item they use.</summary>
        Multie = 2,

        /// <summary>
        /// Not in use: the player uses one item at a time, but only while the page of a hero is open.
        /// </summary>
        HeroOnlyOne = 3,

        /// <summary>
        /// Not in use: the player chooses how many of the item they use, but only while the page of a hero is open.
        /// </summary>
        HeroMultie = 4,

        /// <summary>Not in use: the player uses one or ten of the item.</summary>
        UseTen = 5,
    }

    [Child("Mask")]
    CButton mMask = null!;

    ItemUse_SubBase? mSubUI;

    public override void OnStart()
    {
        base.OnStart();
        mMask.Clicked.Add(Close);
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        if (varStore?.Get<ItemUsePanelService.Arguments>() is not { Item: var card, Wearer: var wearer })
            return;
        mSubUI = SubUIFactory(card, GetUseType(card, wearer));
        if (mSubUI is null)
            return;
        mSubUI.On(DispatchEventDefine.UIEVENT_CLOSE, Close);
        Forward(mSubUI, ON_USE_ITEM);
        mSubUI.Open(varStore);
    }

    /// <summary>Shows how many of these items the player has now.</summary>
    public void ShowOwnedAmount() => mSubUI?.ShowOwnedAmount();

    public override void OnDestroy()
    {
        mSubUI?.OnDestroy();
        mSubUI = null;
        base.OnDestroy();
    }

    /// <summary>Returns the way in which an item can be used.</summary>
    /// <param name="wearer">The hero who wears the equipment, or null.</param>
    public static UseType GetUseType(MaterialCard card, General? wearer) =>
        card.nCardType switch
        {
            Card_Type.ITEMTYPE_MEDAL => UseType.Collections,
            Card_Type.ITEMTYPE_EQUIPMENT => wearer is null ? UseType.ShowEquip : UseType.UseEquip,
            Card_Type.ITEMTYPE_EQUIPMENT_COMPOSE => UseType.EquipMat,
            _ when Tables.Get<DItemPropInfoSer>()?.GetItemConfigInfo(card.strID) is { } item => (UseType)
                item.UsingType switch
            {
                // Not in use: no item has these two. Such items would work on the hero whose window is open.
                UseType.HeroOnlyOne => IsHeroPageOpen ? UseType.OnlyOne : UseType.CantUse,
                UseType.HeroMultie => IsHeroPageOpen ? UseType.Multie : UseType.CantUse,
                var use => use,
            },
            _ => DSerMgr.Ins.GetEvoInfoByConsumeID(card.strID) is null ? UseType.CantUse : UseType.OnlyOne,
        };

    static bool IsHeroPageOpen =>
        API.UIService.StateRunning<NewHeroCardInfoPanelSvr>() || API.UIService.StateRunning<HeroCardInfoPanelService>();

    ItemUse_SubBase? SubUIFactory(MaterialCard card, UseType use) =>
        use switch
        {
            UseType.EquipMat => new ItemUse_EquipMat(GetChild("EquipMat")),
            UseType.UseEquip => new ItemUse_UseEquip(GetChild("UseEquip")),
            UseType.ShowEquip => new ItemUse_ShowEquip(GetChild("ShowEquip")),
            UseType.Collections => new ItemUse_Collections(GetChild("Collections")),
            UseType.CantUse => ItemPlaces.FindPlace(card) is { } place
                ? new ItemUse_Elsewhere(GetChild("Elsewhere"), place.GoThere)
                : new ItemUse_CantUse(GetChild("CantUse")),
            UseType.OnlyOne => new ItemUse_OnlyOne(GetChild("OnlyOne")),
            UseType.Multie => new ItemUse_Multie(GetChild("UseMultie")),
            // Not in use: no item has this type.
            UseType.UseTen => new ItemUse_UseTen(GetChild("UseTen")),
            _ => null,
        };
}
