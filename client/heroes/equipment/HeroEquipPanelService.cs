namespace Ordovan.GameLogic.Service;

/// <summary>Puts equipment on the hero that it is started with.</summary>
public sealed class HeroEquipPanelService : WindowService<HeroEquipPanel>
{
    protected override void OnStart(VarStore? varStore)
    {
        // How many are worn, and by whom, is known once all heroes have been asked.
        API.DataService.Running<HeroEquipDataService>()?.QueryAllHeroEquipRecordData();
        Listen(EventDefine.GeneralInfoDataView_Change, _ => Shown?.Refresh());
    }

    /// <summary>In the bag, or on any hero.</summary>
    static bool HasAny() => API.DataService.Running<MaterialInfoService>()?.GetMaterialCardsByCardType([HeroManager.Card_Type.ITEMTYPE_EQUIPMENT]).Count > 0
        || API.DataService.Running<HeroEquipDataService>()?.HeroEquipCount.Count > 0;

    /// <summary>The hero's own piece, what fits him, or why there is nothing.</summary>
    public static void OpenFor(General hero)
    {
        var worn = API.DataService.Running<HeroEquipDataService>()?.GetEquipRecord(hero.objIndex)?.Data.FirstOrDefault()?.EquipID;
        var needed = API.Serial.GetXmlSerializer<DEquipmentEffectSer>()?.minWearLv ?? 0;
        if (HeroManager.Instance.GetHeroInfoByHeroId(worn) is { } piece)
            API.UIService.Open<ItemUsePanelService>(VarStores.Of(new MaterialCard(piece, 1, true, 1, 0), hero));
        else if (!HasAny()) API.CommonUI.ShowSystemText(API.Text.GetSysString("UI_Equip16"));
        else if (hero.nLevel < needed) API.CommonUI.ShowSystemText(API.Text.GetSysString("UI_Equip10", needed));
        else API.UIService.Open<HeroEquipPanelService>(VarStores.Of(hero));
    }
}
