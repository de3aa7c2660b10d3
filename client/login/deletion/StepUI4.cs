using System.Globalization;
using System.Text.Json.Nodes;

namespace Ordovan.GameLogic.UI;

/// <summary>
/// Step 4: the identity check. Depending on the platform, it needs a code that is sent by email, or a name and the
/// number of an identity card.
/// </summary>
[Layout("DeactivateAccountPanel", "Window/Step4")]
public sealed class StepUI4(SceneObject go) : StepUI(go)
{
    // Replies of the platform to the request for a code.
    const string CodeSent = "1";
    const string NoCodeNeeded = "13125";

    [Child("Email")]
    SceneObject mEmail = null!;

    [Child("Email/Code")]
    CInputField mCode = null!;

    [Child("Email/Get")]
    CButton mGet = null!;

    [Child("Email/Next")]
    CButton mEmailNext = null!;

    [Child("Identity")]
    SceneObject mIdentity = null!;

    [Child("Identity/Name")]
    CInputField mName = null!;

    [Child("Identity/Number")]
    CInputField mNumber = null!;

    [Child("Identity/Next")]
    CButton mIdentityNext = null!;

    public override void OnStart()
    {
        base.OnStart();
        mEmail.SetActive(LaunchInfo.bInternet);
        mIdentity.SetActive(!LaunchInfo.bInternet);
        mGet.Clicked.Add(GetCode);
        mEmailNext.Clicked.Add(EmailNext);
        mCode.Submitted.Add(EmailNext);
        mIdentityNext.Clicked.Add(IdentityNext);
        mNumber.Submitted.Add(IdentityNext);
    }

    void GetCode()
    {
        mGet.Interactable = false;
        Helper.Sdk.Aided.AuthEmailRole(API.Role.AccountID.ToString(CultureInfo.InvariantCulture), OnCodeSent);
    }

    void OnCodeSent(JsonObject? reply)
    {
        if (Status == StatusEnum.Destroied)
            return;
        mGet.Interactable = true;
        switch (Json.Text(reply, "msgcode"))
        {
            case CodeSent:
                ShowTip("DeactivateAccountPanel035"); // "A code was sent."
                break;
            case NoCodeNeeded:
                ShowTip("DeactivateAccountPanel036"); // "No code is needed for this account."
                GoToNextStep();
                break;
            default:
                API.CommonUI.ShowSystemText(PlatformReply.GetMessage(reply));
                break;
        }
    }

    void EmailNext()
    {
        if (mCode.Text.Length > 0)
            GoToNextStep(mCode.Text);
        else
            API.CommonUI.ShowSystemText(API.Text.GetUIString("DeactivateAccountPanel037")); // "Enter the code."
    }

    void IdentityNext()
    {
        if (mName.Text.Length == 0)
            API.CommonUI.ShowSystemText(API.Text.GetUIString("DeactivateAccountPanel028")); // "Enter your full name."
        else if (mNumber.Text.Length == 0)
            API.CommonUI.ShowSystemText(API.Text.GetUIString("DeactivateAccountPanel027")); // "Enter your ID number."
        else
            Helper.Sdk.Aided.MatchingRole(mNumber.Text, mName.Text, API.Role.Account, reply =>
            {
                if (Status != StatusEnum.Destroied && CheckReply(reply))
                    GoToNextStep(mName.Text, mNumber.Text);
            });
    }
}
