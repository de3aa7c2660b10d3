namespace Ordovan.GameLogic.UI;

/// <summary>The windows for items that can't be used in the bag itself.</summary>
static class ItemPlaces
{
    /// <summary>
    /// Returns the key of a text that says where the item is used, and the action that leads the player there. Null if
    /// there is no such place.
    /// </summary>
    public static (string TextKey, Action GoThere)? FindPlace(MaterialCard card) =>
        card.nCardType switch
        {
            Card_Type.HeroUp when FindHero(card) is { } hero => ("UI_ItemForHeroPage", () =>
                API.GoToTools.GoToWindow<NewHeroCardInfoPanelSvr>(
                    VarStores.Of(new NewHeroCardInfoPanelSvr.Arguments(hero))
                )
            ),
            Card_Type.HeroUp
            or Card_Type.SkillUp
            or Card_Type.HeroExpUp
            or Card_Type.PayCard
            or Card_Type.TalentBook
            or Card_Type.RandomArmCard
            or Card_Type.ITEMTYPE_EQUIPMENT
            or Card_Type.SoldierUp => ("UI_ItemForHeroPage", GoToHeroes),
            Card_Type.BuildSpeedUPCard => ("UI_ItemForWork", GoToWork),
            _ => card.strID switch
            {
                PubRules.FreshMap => ("UI_ItemForTavern", PubRecruitPanelService.GoThere),
                ItemIds.AllianceOrder => ("UI_ItemForAlliance", GoToAlliance),
                ItemIds.LookFragment => ("UI_ItemForLooks", GoToLooks),
                _ => null,
            },
        };

    static General? FindHero(MaterialCard card) =>
        API
            .DataService.Running<GeneralInfoService>()
            ?.GetGeneralByID(HeroManager.Instance.GetHeroInfoByMatId(card.strID)?.ID);

    static void GoToHeroes() =>
        API.GoToTools.GoToWindow<HeroCardsPanelService>(
            VarStores.Of(new HeroCardsPanelService.Arguments(HeroCardsPanelService.FromWindow))
        );

    /// <summary>
    /// Opens the looks at the tab for the outside of a city. The first tab, for the inside, sells nothing.
    /// </summary>
    static void GoToLooks() =>
        API.GoToTools.GoToWindow<ChangeSkinPanelService>(
            VarStores.Of(new ChangeSkinPanelService.Arguments(STYLE_TYPE.STYLE_TYPE_OUTER))
        );

    static void GoToAlliance()
    {
        if (API.Role.GuildName.Length == 0)
            API.CommonUI.ShowSystemText(API.Text.GetUIString(AllianceRefusals.NoAlliance));
        else
            API.GoToTools.GoToWindow<AllianceDonateBoxPanelService>();
    }

    /// <summary>
    /// Goes to a building with work in progress, first in the shown city, then in the main city, then in the others.
    /// </summary>
    static void GoToWork()
    {
        var cities = API.DataService.Running<CityInfoService>()?.CityList.Select(static city => city.strUID) ?? [];
        var work = cities
            .Prepend(API.Role.MainCityUID)
            .Prepend(BuildingWindows.CityUID)
            .Select(static city => (City: city, Building: FindWork(city)))
            .FirstOrDefault(static entry => entry.Building is not null);
        if (work.Building is { } building)
            API.GoToTools.GoToBuilding(building.mChunkID, city: work.City, then: () =>
                API.UIService.Open<BuildSpeedUpPanelService>(new BuildingOnPlot(building.mBuildType, building.mChunkID))
            );
        else
            API.CommonUI.ShowSystemText(API.Text.GetUIString("UI_ItemNoWork"));
    }

    static SBuildingInfo? FindWork(string city) =>
        (API.Recived.FindVirtualObject(city) as VirtualCityObject)?.GetBuildingRecord?.Data.Find(static building =>
            building.SecondsLeft > 0
        );
}
