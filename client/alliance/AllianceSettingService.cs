namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window for choosing who can ask to join, and whether other alliances can offer relations. Changes are saved when
/// it closes. Its argument is the <see cref="AllianceInfo"/>.
/// </summary>
public sealed class AllianceSettingService : AllianceWindowService<AllianceSetting>
{
    protected override EAllianceRight? Right => EAllianceRight.GUILD_AUZ_TABLE_MODIFY;

    protected override void OnStart(VarStore? varStore)
    {
        // The main alliance window, which is open behind this one, already requests the data after each change.
        Receive<AllianceOverview>(AllianceAnswers.SC_GUILD_GUILD_INFO, alliance =>
            Shown?.OnAllianceInfo(AllianceInfo.From(alliance))
        );
        AtEnd(Save);
    }

    void Save()
    {
        // The window also closes when the player loses the right to change the settings.
        if (!API.Role.HasGuildRight(EAllianceRight.GUILD_AUZ_TABLE_MODIFY) || Shown?.GetChanges() is not { } settings)
            return;
        Helper.Net.Send(AllianceOrders.CS_GUILD_REQUEST_SETTING, settings);
        // The server doesn't answer this order, so ask for the alliance's data to update the main alliance window.
        AllianceService.AskForOverview();
    }
}
