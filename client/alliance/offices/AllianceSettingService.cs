namespace Ordovan.GameLogic.Service;

/// <summary>Who may ask to join, and whether other alliances may offer ties. It takes effect when the window closes.</summary>
public sealed class AllianceSettingService : AllianceWindowService<AllianceSetting>
{
    protected override RolePropertyManager.EAllianceRight? Right => RolePropertyManager.EAllianceRight.GUILD_AUZ_TABLE_MODIFY;

    /// <summary>The hall below asks, whenever something changes.</summary>
    protected override void OnStart(VarStore? varStore) =>
        Listen(EventDefine.SC_GUILD_GUILD_INFO, e => { if (e.data is { } args) Shown?.OnAllianceInfo(AllianceInfo.Read(args)); });
}
