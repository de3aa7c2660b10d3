namespace Ordovan.GameLogic.Service;

/// <summary>The state of a city, as the server last sent it.</summary>
/// <param name="UpgradeTime">The time at which the running work will be finished, in server time, or
/// <see cref="CityLevel.NoUpgrade"/>.</param>
/// <param name="mUpgradeCityLevelData">The row of the city's level, with what the next level requires.</param>
public sealed record UpgradeCityPanelData(
    string cityID,
    int level,
    int CastleLevel,
    long UpgradeTime,
    UpgradeCityInfo? mUpgradeCityLevelData
)
{
    public bool IsWorking => UpgradeTime != CityLevel.NoUpgrade;
}

/// <summary>
/// The window that upgrades the level of a city on the world map, which is separate from the levels of its buildings.
/// </summary>
public sealed class UpgradeCityPanelService : WindowService<UpgradeCityPanel>
{
    /// <summary>The ID of the city to upgrade.</summary>
    public sealed record Arguments(string City);

    string mCityUID = "";
    UpgradeCityPanelData? data;

    protected override void OnStart(VarStore? varStore)
    {
        if (varStore?.Get<Arguments>() is { } arguments)
        {
            mCityUID = arguments.City;
            data = null;
        }
        Receive<CityLevel>(ServerMsgDefine.SERVER_CUSTOMMSG_CCG_CITYINFO, OnServerCustom);
        // The server also reports upgrades of the player's other cities.
        Receive<CityUpgradeStarted>(ServerMsgDefine.SERVER_CUSTOMMSG_CCG_UPLEVEL_REC, upgrade =>
        {
            if (upgrade.City == mCityUID)
                ShowUpgrade(upgrade.UpgradeEnd);
        });
        Receive<CityUpgradeCancelled>(ServerMsgDefine.SERVER_CUSTOMMSG_CCG_CANCEL_UPLEVEL, upgrade =>
        {
            if (upgrade.City == mCityUID)
                ShowUpgrade(CityLevel.NoUpgrade);
        });
        // While the window is open, the castle can be upgraded, or the player can lose the city.
        foreach (var change in new EventDefine[] { EventDefine.CityRecord_Change, EventDefine.ExtraCityRecord_Change })
            Listen<RecordMode>(change, mode =>
            {
                if (mode == RecordMode.REMOVE && !IsStillOwned)
                    RequestClose();
                else
                    AskInfo();
            });
        Listen(EventDefine.ResourceRecord_Change, _ =>
        {
            if (data is not null)
                Shown?.FreshUIData(data);
        });
    }

    bool IsStillOwned =>
        API.DataService.Running<CityInfoService>() is not { } cities || cities.Find(mCityUID) is not null;

    protected override void OnPanel(UpgradeCityPanel panel) =>
        panel.On(UpgradeCityPanel.UpgradeCityPanelUpgradeEvent, () => StartOrCancel(panel));

    protected override void OnShown(UpgradeCityPanel panel) => Request(AskInfo);

    void AskInfo() => Send(ClientMsgDefine.CLIENT_CUSTOMMSG_CCG_ASK_INFO);

    void StartOrCancel(UpgradeCityPanel panel)
    {
        if (data is not { IsWorking: true })
            SingleRequest.Send(
                panel.Button,
                () => data?.UpgradeTime,
                () => Send(ClientMsgDefine.CLIENT_CUSTOMMSG_ASK_CCG_UPLEVEL)
            );
        else
            SingleRequest.Ask(
                "UIEstate_Stop",
                API.Text.GetUIString("UICanleBuild"),
                () => data?.UpgradeTime,
                () => Send(ClientMsgDefine.CLIENT_CUSTOMMSG_CANCEL_UPLEVEL)
            );
    }

    void Send(int message) => Helper.Net.Send(message, mCityUID);

    void OnServerCustom(CityLevel city)
    {
        if (city.City != mCityUID || Tables.Get<UpgradeCitySerializer>() is not { } levels)
            return;
        data = new(city.City, city.Level, city.Castle, city.UpgradeEnd, levels.GetUpgradeCityInfoByID(city.Level));
        Shown?.FreshUIData(data);
    }

    void ShowUpgrade(long end)
    {
        if (data is null)
            return;
        data = data with { UpgradeTime = end };
        Shown?.FreshUIData(data);
    }
}
