/*
 * Checks whether scouts can leave, and sends them through a confirmation box whose callback gives
 * the server the order. West and south share both private helpers and differ only in setting,
 * counter, texts and order number.
 */
namespace Ordovan.GameLogic.Service;

/// <summary>
/// The treasure hunts of single players. On certain days, they can send scouts to the west or to the south of their
/// city.
/// </summary>
public static class ScoutHunts
{
    public static bool CanGoWest => CanSendScouts(ScoutHuntDays.WestSetting, API.Role.TWW_Count);
    public static bool CanGoSouth => CanSendScouts(ScoutHuntDays.SouthSetting, API.Role.TTP_Count);

    /// <summary>
    /// Reads the setting and the clock on each call, so the answer can change while a question is
    /// open.
    /// </summary>
    static bool CanSendScouts(string setting, int remainingHunts) =>
        ScoutHuntDays.CanSendScouts(API.Text.GetGameConfigString(setting), remainingHunts, GameTime.GetLocalDataTime);

    public static void AskToGoWest() =>
        Ask(
            "UI_AmericaTreasureOpen",
            "UI_AmericaTreasureSure",
            ClientMsgDefine.CLIENT_CUSTOMMSG_ASK_TRANSFER_WW,
            static () => CanGoWest
        );

    public static void AskToGoSouth() =>
        Ask(
            "UI_OceaniaTreasureOpen",
            "UI_OceaniaTreasureSure",
            ClientMsgDefine.CLIENT_CUSTOMMSG_ASK_TRANSFER_TP,
            static () => CanGoSouth
        );

    /// <summary>
    /// Takes the condition as a function, not a result, so that the box can evaluate it later. The
    /// title stays a text key, while the question is already translated.
    /// </summary>
    static void Ask(string title, string question, int order, Func<bool> isPossible) =>
        API.CommonUI.ShowMsgBox(
            API.Text.GetUIString(question),
            MessageBoxType.OK_CANCEL,
            _ => Helper.Net.Send(order),
            isValid: isPossible,
            titleContent: title
        );
}
