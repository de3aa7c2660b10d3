namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window for choosing who can ask to join, and whether other alliances can offer relations. Changes are saved when
/// it closes. Its argument is the <see cref="AllianceInfo"/>.
/// </summary>
public sealed class AllianceSettingService : AllianceWindowService<AllianceSetting>
{
    protected override EAllianceRight? Right => EAllianceRight.GUILD_AUZ_TABLE_MODIFY;

    // The main alliance window, which is open behind this one, already requests the data after each change.
    protected override void OnStart(VarStore? varStore) =>
        Receive<AllianceOverview>(AllianceAnswers.SC_GUILD_GUILD_INFO, alliance =>
            Shown?.OnAllianceInfo(AllianceInfo.From(alliance))
        );

    /// <param name="isClosed">Whether the alliance accepts no offers of relations.</param>
    public static void Save(int levelToJoin, bool isClosed)
    {
        Helper.Net.Send(
            AllianceOrders.CS_GUILD_REQUEST_SETTING,
            new ChangeAllianceSettings { LevelToJoin = levelToJoin, IsClosed = isClosed }
        );
        // The server doesn't answer this order, so ask for the alliance's data to update the main alliance window.
        AllianceService.AskForOverview();
    }
}
