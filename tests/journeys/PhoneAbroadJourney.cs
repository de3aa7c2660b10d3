/*
 * Walks through sharing, recording and deleting in the edition "IOS", with the login and the
 * platform calls answered by the kit of PhoneJourney. The deletion comes last, because it ends at
 * the login without an account.
 */
using Ordovan.Launch.Utils;

/// <summary>
/// What only the edition for phones outside China has: players share pictures, record the screen, and delete their
/// account with a code from an e-mail.
/// </summary>
public sealed class PhoneAbroadJourney() : PhoneJourney("IOS")
{
    [Fact]
    public void The_player_records_the_screen_and_deletes_the_account()
    {
        Begin();
        ShareReport();
        RecordScreen();
        DeleteAccount(() =>
        {
            const string step = "DeactivateAccountPanel/Window/Step4/Email/";
            Player.Tap(step + "Get");
            WaitForText("A code was sent.", "deletion-abroad-4");
            // The kit compares this code with the last argument of DestructionRoleAccount, so
            // another text would make the deletion fail.
            Type(step + "Code", "123456");
            Player.Tap(step + "Next");
        });
        // The 7 is the number of Anna's partner account, which the kit hands out by default.
        Assert.Contains($"DestructionRoleAccount 7 {Config.gameId} {Config.serverId} 1 Anna 1 123456", Kit.Calls);
    }

    void ShareReport()
    {
        API.UIService.Open<BattleReportPanelService>();
        Player.Tap("btnFacebook");
        Player.Until(
            () =>
                Kit.Calls.Exists(static call => call.StartsWith("ShareBigImageWithFacebook", StringComparison.Ordinal)),
            "The picture was not shared"
        );
        Player.CloseAllWindows();
    }

    void RecordScreen()
    {
        const string row = "SystemSettingPanel/GameSetting/ScrollView/Viewport/Content/VideoRecord/Button";
        API.UIService.Open<SystemSettingPanelService>();
        Player.Until("SystemSettingPanel");
        Player.Do("wheel SystemSettingPanel/GameSetting/ScrollView -40");
        Player.Tap(row);
        Player.CloseAllWindows();
        Player.Tap("RecordPanel/RecStartButton");
        // CanRecord is still false here, so the kit refuses with this message. The second attempt,
        // after it is set, must start the clock.
        WaitForText("The camera is off.", "record-refused");
        Player.Do("key enter");
        Player.Wait(0.4);
        Kit.CanRecord = true;
        Player.Tap("RecordPanel/RecStartButton");
        WaitForText("00:00:02", "record");
        Player.Tap("RecordPanel/RecStopButton");
        Player.Until(() => Kit.Calls.Contains("VxdDisplayRecordingContent"), "The recording does not show");
        API.CommonUI.StopRecord();
    }
}
