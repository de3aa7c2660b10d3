using System.Text.Json.Nodes;

namespace Ordovan.GameLogic.Service;

// The updates of the main screen when the server or another feature reports a change.
public sealed partial class MainPanelService
{
    // ---------- fights and alarms

    void ShowFights()
    {
        FightNotices.ForgetEnded(stationedArmies.Data);
        var newFights = FightNotices.FindNew(stationedArmies.Data);
        if (newFights.Count > 0)
            mPanel?.OnFightNotice(newFights);
        else
            mPanel?.OnHideFightArmy();
    }

    void OnAlertFlag()
    {
        mBeAttackEffect?.DisplayEffect(API.Role.AlertFlag);
        if (API.Role.AlertFlag && !hasSoundedAlarm)
            API.Sound.PlayUIAudio("Alarm");
        hasSoundedAlarm = API.Role.AlertFlag;
    }

    void OnBattleAlertClrChange(ObjectEvent e) => mBeAttackEffect?.Update();

    // ---------- main city

    /// <summary>
    /// Called when the position of the player's main city has changed. If the map shows a place far from it, moves the
    /// map there. Otherwise only updates the minimap. When the city has sailed to the island, opens the map if
    /// necessary.
    /// </summary>
    void OnMainCityPosChange()
    {
        const int maxDistance = 10;
        var mainCity = API.Role.MainCityPos;
        var map = WorldMapManager.Instance;
        // Do nothing while the city isn't on the map.
        if (mainCity == default)
            return;
        // Without an earlier place, the city hasn't moved: the client has only just learned where it is.
        var hasMoved = API.Role.OldMainCityPos is var oldPlace && oldPlace != default && !oldPlace.IsNull();
        if (Island.IsInside && hasMoved)
        {
            API.GoToTools.GoToTile(mainCity);
            return;
        }
        if (
            API.Scene.CurSceneType == SceneType.MainScene
            && map.InitedView
            && IntVector2.Distance(mainCity, map.CurDataCoord) > maxDistance
        )
            map.MoveTo(mainCity.x, mainCity.y, openCard: false);
        // Keep the place that the player is looking at, for example after a reconnect.
        else if (map.CurDataCoord != default)
            ForcedUpdateMiniMap(map.CurDataCoord.x, map.CurDataCoord.y);
        else
            ForcedUpdateMiniMap(mainCity.x, mainCity.y);
    }

    // ---------- account

    void OnNoBilityChange()
    {
        if (
            Tables.Get<NobilityConfSerializer>()?.GetNobilityInfoById(API.Role.Nobility)?.GoogleId is
            { Length: > 0 } award
        )
            Helper.Sdk.Abroad.UnLockGoogleAward(award);
    }

    void OnBindStatus(JsonObject? status)
    {
        if (status?["mobile"] is { } mobile)
            Mobile = mobile.ToString();
    }

    // ---------- messages

    /// <summary>
    /// Logs an error if the server's map files have different versions, or other versions than the client's. The player
    /// can still play.
    /// </summary>
    void OnSceneHandler(MapVersions versionsOfServer)
    {
        var area = versionsOfServer.Areas;
        var region = versionsOfServer.Regions;
        var map = versionsOfServer.Tiles;
        if (area != region || region != map)
        {
            var versions = $"fAreaVersion:{area}|fRegionclassVersion:{region} |fMapdataVersion:{map}";
            LogHelper.LogError("CompereMapDataVersion() server three version is error!!!! " + versions);
            return;
        }
        var clientVersions = MapResInitManager.INSTANCE;
        Compare("fAreaVersion:", "AreadataVersion:", clientVersions.AreadataVersion);
        Compare("fRegionclassVersion:", "RegionclassVersion:", clientVersions.RegionclassVersion);
        Compare("fMapdataVersion:", "MapdataVersion:", clientVersions.MapdataVersion);

        void Compare(string name, string ownName, int version)
        {
            if (version != map)
                LogHelper.LogError(VersionFault, name, map, "|client API.MapResInit.", ownName, version);
        }
    }
}
