using static Ordovan.GameLogic.Manager.HeroManager;

namespace Ordovan.GameLogic.UI;

/// <summary>Where things are used that do nothing in the bag itself.</summary>
static class ItemPlaces
{
    const int FromWindow = -1;

    /// <summary>What the thing says of its place, by a text key, and the way there. Null for what has no other place.</summary>
    public static (string Says, Action Go)? Of(MaterialCard card) => card.nCardType switch
    {
        Card_Type.HeroUp when HeroOf(card) is { } hero =>
            ("UI_ItemForHeroPage", () => API.GoToTools.GoToWindow<NewHeroCardInfoPanelSvr>(VarStores.Of(hero, NewHeroCardInfoPanelSvr.Own))),
        Card_Type.HeroUp or Card_Type.SkillUp or Card_Type.HeroExpUp or Card_Type.PayCard or Card_Type.TalentBook or Card_Type.RandomArmCard
            or Card_Type.ITEMTYPE_EQUIPMENT or Card_Type.SoldierUp => ("UI_ItemForHeroPage", GoToHeroes),
        Card_Type.BuildSpeedUPCard => ("UI_ItemForWork", GoToWork),
        _ => card.strID switch
        {
            PubRules.FreshMap => ("UI_ItemForTavern", PubRecruitPanelService.GoThere),
            AllianceDonateBoxPanel.Order => ("UI_ItemForAlliance", GoToAlliance),
            ChangeSkinPanel.Fragment => ("UI_ItemForLooks", GoToLooks),
            _ => null,
        },
    };

    static General? HeroOf(MaterialCard card) =>
        API.DataService.Get<GeneralInfoService>()?.GetGeneralByID(HeroManager.Instance.GetHeroInfoByMatId(card.strID)?.ID);

    static void GoToHeroes() => API.GoToTools.GoToWindow<HeroCardsPanelService>(VarStores.Of(FromWindow, (int)HeroCardsPanel.TabType.GENERALTAB));

    /// <summary>Nobody sells the inside of a city, which the window begins with.</summary>
    static void GoToLooks() => API.GoToTools.GoToWindow<ChangeSkinPanelService>(VarStores.Of((int)STYLE_TYPE.STYLE_TYPE_OUTER));

    static void GoToAlliance()
    {
        if (API.Role.GuildName.Length == 0) API.CommonUI.ShowSystemText(API.Text.GetUIString("AllianceActivityPanel001"));
        else API.GoToTools.GoToWindow<AllianceDonateBoxPanelService>();
    }

    /// <summary>To a building at work. Where the player looks at a city, that one comes first.</summary>
    static void GoToWork()
    {
        var cities = API.DataService.Get<CityInfoService>()?.CityList.Select(static city => city.strUID) ?? [];
        var work = cities.Prepend(API.Role.MainCityUID).Prepend(BuildingWindows.CityUID)
            .Select(static city => (City: city, Building: WorkIn(city))).FirstOrDefault(static found => found.Building is not null);
        if (work.Building is { } building)
            API.GoToTools.GoToBuilding(building.mChunkID, city: work.City,
                then: () => API.UIService.Open<BuildSpeedUpPanelService>(VarStores.Of(building.mBuildType, building.mChunkID)));
        else API.CommonUI.ShowSystemText(API.Text.GetUIString("UI_ItemNoWork"));
    }

    static SBuildingInfo? WorkIn(string city) =>
        (API.Recived.FindVirtualObject(city) as VirtualCityObject)?.GetBuildingRecord?.Data.Find(static building => building.Timer > 0);
}
