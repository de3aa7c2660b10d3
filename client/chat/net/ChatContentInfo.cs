namespace Ordovan.GameLogic.Chat;

/// <summary>The details about the player that others see beside the player's messages.</summary>
public sealed class ChatContentInfo
{
    /// <summary>The details in the form of a <see cref="ChatPlayer"/>.</summary>
    public string ExtraData { get; } =
        new ChatPlayer
        {
            Uid = API.Role.UniqueId,
            Level = API.Role.Level,
            CityLevel = API.Role.MainCityLevel,
            CityX = API.Role.MainCityPos.x,
            CityY = API.Role.MainCityPos.y,
            Alliance = API.Role.GuildName,
            AllianceShort = API.Role.GuildShort,
            Office = API.Role.GuildPositionStr,
            Portrait = API.Role.RoleIconID,
            Nobility = API.Role.Nobility,
            AllianceRank = API.Role.GuildState,
            Server = LoginDataManager.Instance.strLastLoginSvrName,
            PortraitFrame = API.Role.HeadFrame,
        }.Write();
}
