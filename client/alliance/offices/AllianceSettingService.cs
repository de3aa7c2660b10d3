namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window for who can apply to join, and whether other alliances can offer relations. Changes are saved when it
/// closes.
/// </summary>
public sealed class AllianceSettingService : AllianceWindowService<AllianceSetting>
{
    protected override EAllianceRight? Right => EAllianceRight.GUILD_AUZ_TABLE_MODIFY;

    /// <summary>
    /// Listens to the alliance's data only. The alliance window behind this one requests it after each change.
    /// </summary>
    protected override void OnStart(VarStore? varStore) => Listen(EventDefine.SC_GUILD_GUILD_INFO, e =>
        {
            if (e.data is { } args)
                Shown?.OnAllianceInfo(AllianceInfo.Read(args));
        });
}
