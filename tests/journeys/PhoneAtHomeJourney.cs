/*
 * Confirms, changes and confirms again a phone number in the edition "IOS-home", then deletes the
 * account. The steps build on each other through Partner.Phone: Anna links 0170111, and Bert finds
 * that number at the partner and replaces it by 0170222. From ChangeNumber on, Kit.Player is Bert,
 * so the deletion concerns his account.
 */
using Ordovan.Launch.Utils;

/// <summary>
/// What only the edition for phones in China has: players confirm their phone number for a reward, and delete their
/// account with the number of their identity card.
/// </summary>
public sealed class PhoneAtHomeJourney() : PhoneJourney("IOS-home")
{
    const string Root = "BindPhonePanel/Root/";

    void Open()
    {
        Player.Tap("LayoutGroup/BindPhoneButton");
        Player.Until("BindPhonePanel");
    }

    /// <summary>
    /// The reward alone is not enough: the role must also count as confirmed, and the button that
    /// asks for the number must be gone.
    /// </summary>
    void WaitForReward(string picture)
    {
        Player.Until("RewardPanel");
        Picture(picture);
        Player.Until(
            () => API.Role.BindPhoneStatus && SceneView.Find("LayoutGroup/BindPhoneButton") is null,
            "The game still asks for the phone number"
        );
        Player.UntilGone("RewardPanel");
    }

    [Fact]
    public void A_phone_number_is_confirmed_for_a_reward_and_the_account_deleted()
    {
        Begin();
        Kit.Call("", "UnikitRequestToLogin", []); // A second answer to the login doesn't disturb the game.
        Open();
        ConfirmFirstNumber();
        ChangeNumber();
        ConfirmChangedNumber();
        DeleteAccount(() =>
        {
            const string step = "DeactivateAccountPanel/Window/Step4/Identity/";
            Type(step + "Name", "Bert Amsel");
            // The kit's MatchingRole accepts no other identity number than this one.
            Type(step + "Number", "ID1");
            Picture("deletion-home-4");
            Player.Tap(step + "Next");
        });
        Assert.Contains($"DestructionRole ID1 Bert Amsel Bert {Config.gameId} {Config.serverId} 1 Bert 1", Kit.Calls);
    }

    void ConfirmFirstNumber()
    {
        // The kit turns down exactly "0170" as not offered and takes the longer number. The
        // assertion after the loop finds the latter at the end of a recorded call.
        foreach (var number in new string[] { "0170", "0170111" })
        {
            Type(Root + "FirstBind/CInputPhoneNumField", number);
            Player.Tap(Root + "FirstBind/CGetValidateNumButton");
        }
        Assert.Contains(Kit.Calls, static call => call.EndsWith(" 0170111", StringComparison.Ordinal));
        // A wrong code gives WrongCode and leaves the partner's number alone. The right one then
        // links 0170111.
        Type(Root + "FirstBind/CInputValidateNumField", "1");
        Player.Tap(Root + "FirstBind/CValidateButton");
        WaitForText("The code is wrong.", "phone-first");
        Type(Root + "FirstBind/CInputValidateNumField", "123456");
        Player.Tap(Root + "FirstBind/CValidateButton");
        WaitForReward("phone-reward");
    }

    void ChangeNumber()
    {
        // The partner already knows the number of the next player, who then changes it to another one.
        API.Scene.GoBackLogin();
        // Must be set before PressEnter, because the kit's answer to the login takes name and
        // ticket from this property.
        Kit.Player = new("Bert", 8);
        PressEnter();
        CreateRole("Bert");
    }

    void ConfirmChangedNumber()
    {
        Open();
        // Changing takes two proofs: Step1 checks a code for the old number, and Step2 opens after
        // that and links the new one.
        Player.Tap(Root + "NextBind/CChangePhoneNumButton");
        Player.Until(Box + "/content");
        Player.Do("key enter");
        Player.Tap(Root + "ChangeBind/Step1/CGetValidateNumButton");
        Type(Root + "ChangeBind/Step1/CInputValidateNumField", "1");
        Player.Tap(Root + "ChangeBind/Step1/CValidateButton");
        WaitForText("That is wrong.", "phone-old");
        Type(Root + "ChangeBind/Step1/CInputValidateNumField", "123456");
        Player.Tap(Root + "ChangeBind/Step1/CValidateButton");
        Player.Until(Root + "ChangeBind/Step2");
        Type(Root + "ChangeBind/Step2/CInputPhoneNumField", "0170222");
        Player.Tap(Root + "ChangeBind/Step2/CGetValidateNumButton");
        Player.Wait(1.5);
        Picture("phone-new");
        Type(Root + "ChangeBind/Step2/CInputValidateNumField", "123456");
        Player.Tap(Root + "ChangeBind/Step2/CValidateButton");
        WaitForText("Your new number is linked.", "phone-changed");
        Assert.Equal("0170222", Partner.Phone);
        Open();
        // Confirms the number already stored at the partner, now 0170222, so no number is typed
        // here. This earns Bert the reward.
        Player.Tap(Root + "NextBind/CGetValidateNumButton");
        Player.Wait(1.5);
        Picture("phone-next");
        Type(Root + "NextBind/CInputValidateNumField", "123456");
        Player.Tap(Root + "NextBind/CValidateButton");
        WaitForReward("phone-again");
    }
}
