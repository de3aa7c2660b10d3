namespace Ordovan.GameLogic.Service;

/// <summary>The service for choosing a hero's equipment. The argument is the hero.</summary>
public sealed class HeroEquipPanelService : WindowService<HeroEquipPanel>
{
    static HeroEquipDataService? Equipment => API.DataService.Running<HeroEquipDataService>();

    protected override void OnStart(VarStore? varStore)
    {
        // The window shows which heroes wear which pieces, and therefore needs the equipment of all heroes.
        Equipment?.QueryAllHeroEquipRecordData();
        FollowHero(() => Shown?.Hero, () => Shown?.Refresh());
    }

    protected override void OnPanel(HeroEquipPanel panel) =>
        panel.On<string, string>(HeroEquipPanel.Wear, static (hero, piece) => Equipment?.SendEquipAddMsg(hero, piece));

    /// <summary>Returns whether the player has any equipment, in the bag or on a hero.</summary>
    static bool HasAny() =>
        API.DataService.Running<MaterialInfoService>()?.GetMaterialCardsByCardType([Card_Type.ITEMTYPE_EQUIPMENT]).Count
            > 0
        || Equipment?.HeroEquipCount.Count > 0;

    static int MinLevel => Tables.Get<DEquipmentEffectSer>()?.minWearLv ?? 0;

    /// <summary>Returns the text for a hero without equipment. Heroes need a certain level to wear any.</summary>
    public static string GetNoEquipmentText(General hero) =>
        hero.nLevel < MinLevel
            ? API.Text.GetUIString("UI_FreeTalent_15", MinLevel) // "From level {0}"
            : API.Text.GetUIString("UI_Equip09"); // "Nothing equipped"

    /// <summary>
    /// Shows the hero's equipment, or a choice if there is none yet, or the reason why the hero can't have any.
    /// </summary>
    public static void OpenFor(General hero)
    {
        if (HeroManager.Instance.GetHeroInfoByHeroId(Equipment?.GetWornPiece(hero)) is { } piece)
            ShowWorn(piece, hero);
        else if (!HasAny())
            API.CommonUI.ShowSystemText(API.Text.GetSysString("UI_Equip16")); // "You have no equipment yet. Find…"
        else if (hero.nLevel < MinLevel)
            API.CommonUI.ShowSystemText(API.Text.GetSysString("UI_Equip10", MinLevel)); // "The hero must reach level…"
        else
            API.UIService.Open<HeroEquipPanelService>(hero);
    }

    /// <summary>
    /// Shows a piece of equipment that a hero is wearing. The player can take it off there, in <see
    /// cref="ItemUsePanel.ItemUse_UseEquip"/>.
    /// </summary>
    public static void ShowWorn(HeroInfo piece, General wearer)
    {
        var card = new MaterialCard(piece, amount: 1, bHandBook: true, nLevel: 1, soldierLvType: 0);
        API.UIService.Open<ItemUsePanelService>(new ItemUsePanelService.Arguments(card, wearer));
    }
}
