namespace Ordovan.GameLogic.Chat;

/// <summary>The details about the player that others see beside the player's messages.</summary>
public sealed class ChatContentInfo
{
    /// <inheritdoc cref="ChatLogic.OwnDetails"/>
    public string ExtraData { get; } = ChatLogic.OwnDetails;
}
