namespace Ordovan.GameLogic.Service;

/// <summary>The window that celebrates the player's new level. It doesn't open during the tutorial.</summary>
public sealed class PlayerLvlUpPanelService : WindowService<PlayerLvlUpPanel>
{
    /// <param name="Level">The level that the player has reached.</param>
    /// <param name="OldLevel">The player's level before. A large gain of prestige can raise several levels at once.
    /// </param>
    public sealed record Arguments(int Level, int OldLevel);

    public override bool TakesTurns => true;

    public override bool Start(VarStore? varStore)
    {
        if (!base.Start(varStore))
            return false;
        if (mPanel is not null)
            return true;
        API.UIService.Close(this);
        return false;
    }

    protected override PlayerLvlUpPanel? ShowPanel(VarStore? varStore)
    {
        if (API.UIService.StateRunning<GuidePanelService>())
            return null;
        Helper.Sdk.TrackChannel.ChannelTrackRoleLevelUp(
            API.Role.Level,
            rolename: API.Role.Name,
            roleid: API.Role.UniqueId,
            serverid: Config.serverId,
            servername: Config.serverName,
            extra: ""
        );
        return base.ShowPanel(varStore);
    }

    /// <summary>
    /// Returns the sums of the bonuses of all levels above the old one, up to the new one, by their names in the table
    /// CityPropPack.
    /// </summary>
    public static Dictionary<string, float> GetPropPacks(int oldLevel, int newLevel)
    {
        var sums = new Dictionary<string, float>();
        for (var level = oldLevel + 1; level <= newLevel; level++)
            foreach (var (name, value) in GetPropPack(level))
                sums[name] = sums.GetValueOrDefault(name) + value;
        return sums;
    }

    /// <summary>Returns the bonuses of a level by their names in the table CityPropPack.</summary>
    public static Dictionary<string, float> GetPropPack(int level)
    {
        var pack = new Dictionary<string, float>();
        var id = Tables.Get<PrestigeLevelSerializer>()?.GetPropPackID(level) ?? "";
        if (id.Length > 0 && Tables.Get<CityPropPackSerializer>()?.GetPackInfo(Tolerant.Int(id)) is { } packInfo)
            foreach (var bonus in packInfo.PropList)
                pack[bonus.PropName] = bonus.PropVaule;
        return pack;
    }
}
