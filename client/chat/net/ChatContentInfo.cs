namespace Ordovan.GameLogic.Chat;

/// <summary>The data about the player that others see next to the player's messages.</summary>
public sealed class ChatContentInfo
{
    /// <summary>
    /// The values, in the order in which <see cref="ChatData.ResolveSenderDesc"/> reads them. Nothing is escaped,
    /// because names can't contain commas.
    /// </summary>
    public string ExtraData { get; } =
        string.Join(
            ',',
            API.Role.UniqueId,
            API.Role.Level,
            API.Role.MainCityLevel,
            API.Role.MainCityPos.x,
            API.Role.MainCityPos.y,
            API.Role.GuildName,
            API.Role.GuildShort,
            API.Role.GuildPositionStr,
            API.Role.RoleIconID,
            API.Role.Nobility,
            API.Role.GuildState,
            LoginDataManager.Instance.strLastLoginSvrName,
            API.Role.HeadFrame
        );
}
