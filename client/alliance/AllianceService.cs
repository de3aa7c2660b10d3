namespace Ordovan.GameLogic.Service;

/// <summary>A shell: answers empty until alliances are built.</summary>
public sealed class AllianceService : ShellService
{
    /// <summary>The leader's position.</summary>
    public const int LeaderID = 1;

    public string GuildStateName => GetGuildName(API.Role.GuildState);

    /// <summary>Positions or groups by their ids, from a text as "3;Scouts;1,4;...".</summary>
    public Dictionary<int, string> PositionName(string strPosition)
    {
        var names = new Dictionary<int, string>();
        foreach (var entry in strPosition.Split(','))
            if (entry.Split(';') is { Length: >= 3 } parts) names.TryAdd(Tolerant.Int(parts[0]), API.ChatDataTool.PositionName(string.Join(';', parts[..3])));
        return names;
    }

    /// <summary>The name of the alliance's button: it changes once the player is in one.</summary>
    public string GuildTitleName => API.Text.GetUIString("UI_Main_Func_Alliance");

    /// <summary>What an alliance of this state calls itself.</summary>
    public string GetGuildName(int level) => API.UITools.GetContryLevel(level);
    /// <summary>The names of regions, from their ids joined by commas.</summary>
    public string parseCityName(string strCityID) => string.Join(", ", strCityID.Split(',').Select(static id => API.Text.GetRegionNameByID(Tolerant.Int(id))));

    /// <summary>The colours of the alliances, by the provinces that they hold.</summary>
    public Dictionary<ushort, Color> AllianceCityColors { get; } = [];

    /// <summary>Asks for the colour that the alliance chose for its land.</summary>
    public void OnSendGetChosedClr() { }
    public void LaunchPanelService(bool bInInerCity) => API.UIService.Open<AlliancePanelService>();
}
