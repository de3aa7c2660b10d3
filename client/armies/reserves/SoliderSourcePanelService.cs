/*
 * Runs the window of city reserves: it chooses the city to scroll to, reacts to data changes and
 * handles the clicks that the rows raise. Changed amounts only redraw the existing rows and totals
 * through ShowTotals. Changed city records rebuild the list through ShowCities, which can also
 * reorder it.
 */
namespace Ordovan.GameLogic.Service;

/// <summary>The list of the player's cities, with their reserves and the soldiers in training there.</summary>
public sealed class SoliderSourcePanelService : WindowService<SoliderSourcePanel>
{
    /// <summary>The ID of the city to scroll to. Without arguments it is the main city.</summary>
    public sealed record Arguments(string City);

    string mSelectUID = "";

    protected override void OnStart(VarStore? varStore)
    {
        mSelectUID = varStore?.Get<Arguments>()?.City ?? API.Role.MainCityUID;
        var refresh = OncePerFrame(ShowTotals);
        // These events need no new list, because each RedifInfo reads its reserves from the
        // records whenever a row is redrawn.
        ListenToAll(
            refresh,
            EventDefine.CityReserves_Change,
            EventDefine.BuildingRecruitRecord_Change,
            EventDefine.BuildingRecord_Change,
            EventDefine.ArmyInfoDataView_Change,
            EventDefine.ResourceRecord_Change
        );
        Follow(RolePropertyManager.CREATEARMYMAXCOUNTS, refresh);
        // A RedifInfo keeps the name, type and position it was created with, so changed cities
        // need new objects. The list stays at its scroll position.
        Listen(EventDefine.CityRecord_Change, _ => ShowCities(RedifInfo.GetAll()));
        Listen(EventDefine.ExtraCityRecord_Change, _ => ShowCities(RedifInfo.GetAll()));
        // Load the outposts here, because nothing else requests their data.
        foreach (var city in API.DataService.Running<CityInfoService>()?.ExtraCityList ?? [])
            API.Recived.CreateVirtualObject(city.CityUID, null);
    }

    protected override void OnPanel(SoliderSourcePanel panel)
    {
        panel.On<int, int>(SoliderSourceCellItem.JUMPTO, (x, y) =>
        {
            API.UIService.Close(this);
            API.GoToTools.GoToTile(x, y);
        });
        // One handler serves all three events, because the arguments already name the camp and the
        // city.
        foreach (
            var recruit in new int[]
            {
                SoliderSourceCellItem.REDIFINF,
                SoliderSourceCellItem.REDIFCAV,
                SoliderSourceCellItem.REDIFARC,
            }
        )
            panel.On<RecruitRedifPanelService.Arguments>(recruit, static camp =>
                API.UIService.Open<RecruitRedifPanelService>(camp)
            );
        panel.On<string>(SoliderSourceCellItem.DISSOLVE, DismissReserves);
    }

    void ShowTotals() => Shown?.FreshPanel(ArmyTotals.Calculate());

    protected override void OnShown(SoliderSourcePanel panel)
    {
        var cities = RedifInfo.GetAll();
        // An outpost without reserves isn't in the list, so FindIndex can return -1. The panel
        // would take that as "don't scroll"; 0 shows the top instead.
        ShowCities(cities, Math.Max(0, cities.FindIndex(city => city.CityUID == mSelectUID)));
    }

    void ShowCities(List<RedifInfo> cities, int firstIndex = -1)
    {
        Shown?.ShowCities(cities, firstIndex);
        ShowTotals();
    }

    /// <summary>
    /// The total is looked up anew each time the function runs. It is null once the outpost has no
    /// reserves, because GetAll then leaves it out.
    /// </summary>
    static void DismissReserves(string city) =>
        SingleRequest.Ask(
            "UIFormation_Dissolve",
            API.Text.GetUIString("UI_DissolveAllFuShuArmies"),
            () => RedifInfo.GetAll().Find(info => info.CityUID == city)?.TotalRedif,
            () => Helper.Net.Send(C2S_RECRUIT_SUB.C2S_SUB_MSG_DEL_RECRUIT, city)
        );
}
