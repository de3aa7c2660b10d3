using System.Text.Json.Nodes;

namespace Ordovan.GameLogic.UI;

/// <summary>One step of the account's deletion.</summary>
public abstract class StepUI(SceneObject go) : ISubUI(go)
{
    /// <summary>
    /// Raised when the step is done. Values: the two texts that the player has entered. Only step 4 has any.
    /// </summary>
    public const int Next = 20001;

    /// <summary>Raised when the player doesn't want to delete the account after all.</summary>
    public const int Cancel = 20002;

    protected void GoToNextStep(string name = "", string cardNumber = "")
    {
        // After a double-click the platform answers twice. The second answer must not skip the following step.
        if (Status == StatusEnum.Running)
            Raise(Next, name, cardNumber);
    }

    protected static void ShowTip(string key) => API.CommonUI.ShowSystemText(API.Text.GetSysString(key));

    /// <summary>Returns whether a request has succeeded. If not, the reason is shown.</summary>
    protected static bool CheckReply(JsonObject? reply)
    {
        if (PlatformReply.HasSucceeded(reply))
            return true;
        API.CommonUI.ShowSystemText(PlatformReply.GetMessage(reply));
        return false;
    }
}

/// <summary>Step 1: what the player will lose.</summary>
[Layout("DeactivateAccountPanel", "Window/Step1")]
public sealed class StepUI1(SceneObject go) : StepUI(go)
{
    [Child("Scroll/Content/Text")]
    CText mContent = null!;

    [Child("Agree")]
    CToggle mAgree = null!;

    [Child("Next")]
    CButton mNext = null!;

    public override void OnStart()
    {
        base.OnStart();
        mNext.Clicked.Add(() =>
        {
            if (mAgree.isOn)
                GoToNextStep();
            else
                ShowTip("DeactivateAccountPanel025"); // "Please agree first."
        });
    }

    public override void Open(VarStore? store)
    {
        base.Open(store);
        mContent.text = API.Text.GetUIString("DeactivateAccountPanel006"); // "Closing the account deletes your…"
    }
}

/// <summary>Step 2: the terms of the deletion.</summary>
[Layout("DeactivateAccountPanel", "Window/Step2")]
public sealed class StepUI2(SceneObject go) : StepUI(go)
{
    [Child("Scroll/Content/Text")]
    CText mContent = null!;

    [Child("Agree")]
    CToggle mAgree = null!;

    [Child("Next")]
    CButton mNext = null!;

    public override void OnStart()
    {
        base.OnStart();
        mNext.Clicked.Add(() =>
        {
            if (mAgree.isOn)
                GoToNextStep();
            else
                ShowTip("DeactivateAccountPanel026"); // "Please accept the terms first."
        });
        Helper.Asset.LoadAssetAsync(ResourceDefine.LanguagePath + "DeactivateAccount", (asset, _, _) =>
        {
            if (asset is not TextAsset file)
            {
                LogHelper.LogWarning("Config error , not found TaskString!");
                return;
            }
            if (mContent.Alive)
                mContent.text = file.Text;
            Helper.Asset.UnLoadAsset(file);
        });
    }
}

/// <summary>Step 3: the role that will be deleted.</summary>
[Layout("DeactivateAccountPanel", "Window/Step3")]
public sealed class StepUI3(SceneObject go) : StepUI(go)
{
    [Child("Title")]
    CText mTitle = null!;

    [Child("Role/Text")]
    CText mRole = null!;

    [Child("Level/Text")]
    CText mLevel = null!;

    [Child("Server/Text")]
    CText mServer = null!;

    [Child("Next")]
    CButton mNext = null!;

    public override void OnStart()
    {
        base.OnStart();
        mNext.Clicked.Add(() => GoToNextStep());
    }

    public override void Open(VarStore? store)
    {
        base.Open(store);
        mTitle.text = API.Text.GetUIString("DeactivateAccountPanel014", API.Role.Account); // "Account {0}"
        mRole.text = API.Role.Name;
        mLevel.text = $"{API.Role.Level}";
        mServer.text = Config.serverName;
    }
}

/// <summary>Step 6: the confirmation.</summary>
[Layout("DeactivateAccountPanel", "Window/Step6")]
public sealed class StepUI6(SceneObject go) : StepUI(go)
{
    [Child("Next")]
    CButton mNext = null!;

    public override void OnStart()
    {
        base.OnStart();
        mNext.Clicked.Add(() => GoToNextStep());
    }
}
