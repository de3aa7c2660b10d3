namespace Ordovan.GameLogic.Service;

/// <summary>The player's medals, which others see as his collection.</summary>
public sealed class PlayerMedalDataService : RecordService<PlayerMedalRecord, PlayerMedalData>
{
    public PlayerMedalRecord? playerMedalRecord => Kept;

    public PlayerMedalData? GetMedalDataByConfigID(string configID) => Rows.Find(medal => medal.ConfigID == configID);

    // The records and the player's properties tell what came of it.
    public void SendShowMedal(string medalID) => Helper.Net.Send(PlayerMedalC2S.CS_SUB_MSG_MEDAL_SHOW, medalID);
    public void SendDisshowMedal(string medalID) => Helper.Net.Send(PlayerMedalC2S.CS_SUB_MSG_MEDAL_CANCEL, medalID);
    public void SendGiveMedal(string playerUID, string medalID, int amount) =>
        Helper.Net.Send(PlayerMedalC2S.CS_SUB_MSG_MEDAL_GIVE, medalID, playerUID, amount);
}
