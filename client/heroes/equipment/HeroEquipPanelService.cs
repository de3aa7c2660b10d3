namespace Ordovan.GameLogic.Service;

/// <summary>Puts equipment on the hero that it is started with.</summary>
public sealed class HeroEquipPanelService : WindowService<HeroEquipPanel>
{
    protected override void OnStart(VarStore? varStore)
    {
        // How many are worn, and by whom, is known once all heroes have been asked.
        API.DataService.Running<HeroEquipDataService>()?.QueryAllHeroEquipRecordData();
        AboutHero(() => Shown?.Hero, () => Shown?.Refresh());
    }

    /// <summary>In the bag, or on any hero.</summary>
    static bool HasAny() => API.DataService.Running<MaterialInfoService>()?.GetMaterialCardsByCardType([HeroManager.Card_Type.ITEMTYPE_EQUIPMENT]).Count > 0
        || API.DataService.Running<HeroEquipDataService>()?.HeroEquipCount.Count > 0;

    static int LeastLevel => API.Serial.GetXmlSerializer<DEquipmentEffectSer>()?.minWearLv ?? 0;

    /// <summary>What is said of a hero who wears nothing. Young ones can't yet.</summary>
    public static string NothingOn(General hero) =>
        hero.nLevel < LeastLevel ? API.Text.GetUIString("UI_FreeTalent_15", LeastLevel) : API.Text.GetUIString("UI_Equip09");

    /// <summary>The hero's own piece, what fits him, or why there is nothing.</summary>
    public static void OpenFor(General hero)
    {
        var worn = API.DataService.Running<HeroEquipDataService>()?.GetEquipRecord(hero.objIndex)?.Data.FirstOrDefault()?.EquipID;
        if (HeroManager.Instance.GetHeroInfoByHeroId(worn) is { } piece)
            API.UIService.Open<ItemUsePanelService>(VarStores.Of(new MaterialCard(piece, 1, true, 1, 0), hero));
        else if (!HasAny()) API.CommonUI.ShowSystemText(API.Text.GetSysString("UI_Equip16"));
        else if (hero.nLevel < LeastLevel) API.CommonUI.ShowSystemText(API.Text.GetSysString("UI_Equip10", LeastLevel));
        else API.UIService.Open<HeroEquipPanelService>(VarStores.Of(hero));
    }
}
