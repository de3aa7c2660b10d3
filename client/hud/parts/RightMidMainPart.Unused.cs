namespace Ordovan.GameLogic.UI;

// Buttons that the layout doesn't have. The login gifts are among the activities, and players send scouts for treasure
// by a click on the hint about the current event.
public sealed partial class RightMidMainPart
{
    [Child("LayoutGroup/LoginActivityButton", Optional = true)]
    CButton? mBtnLoginActivity;

    [Child("LayoutGroup/AmericaTreasure", Optional = true)]
    CButton? mBtnAmerica;

    [Child("LayoutGroup/OceaniaTreasure", Optional = true)]
    CButton? mBtnOceania;

    void StartUnusedButtons()
    {
        Click(mBtnLoginActivity, MainPanel.CLICK_LOGIN_ACTIVITY);
        Click(mBtnAmerica, MainPanel.CLICK_AMERICA_TREASURE);
        Click(mBtnOceania, MainPanel.CLICK_OCEANIA_TREASURE);
        foreach (var button in new CButton?[] { mBtnLoginActivity, mBtnAmerica, mBtnOceania })
            Show(button, isVisible: false);
    }

    public void UpdateRereatHandler(ArmyInfo? army) => RefreshArmies();
}
