namespace Ordovan.GameLogic.Service;

/// <summary>The player's medals, which others see as his collection.</summary>
public sealed class PlayerMedalDataService : RecordService<PlayerMedalRecord, PlayerMedalData>
{
    public enum PlayerMedalC2S { CS_SUB_MSG_MEDAL_SHOW = 0, CS_SUB_MSG_MEDAL_CANCEL = 1, CS_SUB_MSG_MEDAL_GIVE = 2 }

    public PlayerMedalRecord? playerMedalRecord => Kept;

    public PlayerMedalData? GetMedalDataByConfigID(string configID) => Rows.Find(medal => medal.ConfigID == configID);

    // The records and the player's properties tell what came of it.
    public void SendShowMedal(string medalID) => Send(PlayerMedalC2S.CS_SUB_MSG_MEDAL_SHOW, medalID);
    public void SendDisshowMedal(string medalID) => Send(PlayerMedalC2S.CS_SUB_MSG_MEDAL_CANCEL, medalID);
    public void SendGiveMedal(string playerUID, string medalID, int amount) => Send(PlayerMedalC2S.CS_SUB_MSG_MEDAL_GIVE, medalID, playerUID, amount);

    static void Send(params ReadOnlySpan<object?> values) => Helper.Net.SendCustom(ClientMsgDefine.CLIENT_CUSTOMMSG_MEDAL, VarStores.Of(values));
}
