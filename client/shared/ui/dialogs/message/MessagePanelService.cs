namespace Ordovan.GameLogic.Service;

/// <summary>Shows the small message dialog, see <see cref="CommonUIHelper.ShowMsgBox"/>.</summary>
public sealed class MessagePanelService : MessageService<MessagePanel>;
