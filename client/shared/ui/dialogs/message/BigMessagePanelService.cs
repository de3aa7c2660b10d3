namespace Ordovan.GameLogic.Service;

/// <summary>Shows the large message dialog, see <see cref="CommonUIHelper.ShowBigMsgBox"/>.</summary>
public sealed class BigMessagePanelService : MessageService<BigMessagePanel>;
