namespace Ordovan.GameLogic.Service;

/// <summary>The player's medals. Other players see those that the player displays.</summary>
public sealed class PlayerMedalDataService : RecordService<PlayerMedalRecord, PlayerMedalData>
{
    public PlayerMedalRecord? playerMedalRecord => Record;

    /// <summary>Returns the player's medal of this kind, or null if they don't have it.</summary>
    public PlayerMedalData? GetMedalDataByConfigID(string configID) => Rows.Find(medal => medal.ConfigID == configID);

    // The results arrive as changes of the record and of the player's properties.
    public void SendShowMedal(string medalID) => Helper.Net.Send(PlayerMedalC2S.CS_SUB_MSG_MEDAL_SHOW, medalID);

    /// <summary>Asks the server to stop displaying a medal to other players.</summary>
    public void SendDisshowMedal(string medalID) => Helper.Net.Send(PlayerMedalC2S.CS_SUB_MSG_MEDAL_CANCEL, medalID);

    public void SendGiveMedal(string playerUID, string medalID, int amount) =>
        Helper.Net.Send(
            PlayerMedalC2S.CS_SUB_MSG_MEDAL_GIVE,
            new MedalGift
            {
                Medal = medalID,
                Friend = playerUID,
                Amount = amount,
            }
        );
}
