namespace Ordovan.GameLogic.Chat;

/// <summary>What others see of the player beside his lines, as he is now.</summary>
public sealed class ChatContentInfo
{
    /// <summary>In the order in which <see cref="ChatData.ResolveSenderDesc"/> reads them. Nothing is escaped: names have no commas.</summary>
    public string ExtraData { get; } = string.Join(',',
        API.Role.UniqueId, API.Role.Level, API.Role.MainCityLevel, API.Role.MainCityPos.x, API.Role.MainCityPos.y,
        API.Role.GuildName, API.Role.GuildShort, API.Role.GuildPositionStr, API.Role.RoleIconID, API.Role.Nobility, API.Role.GuildState,
        LoginDataManager.Instance.strLastLoginSvrName, API.Role.HeadFrame);
}
