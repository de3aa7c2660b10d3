namespace Ordovan.GameLogic.UI;

/// <summary>
/// The window that deletes the account for good. There is no way back from one step to the previous one. The steps are:
/// consent, terms, role, identity check, request, confirmation.
/// </summary>
[Layout("DeactivateAccountPanel")]
public sealed class DeactivateAccountPanel : IPanel
{
    [Child("Window/Close")]
    CButton mCloseBtn = null!;

    [Child("Window/Step{0}", From = 1, To = 6)]
    SceneObject[] mSteps = null!;

    List<StepUI> subUIArr = [];
    int UIIndex;

    /// <summary>
    /// What the player has entered in the identity check: their legal name, or the code. Empty if no code was needed.
    /// </summary>
    public string name { get; private set; } = "";

    /// <summary>The number of the player's identity card; empty where the platform sends a code instead.</summary>
    public string num { get; private set; } = "";

    bool IsLastStep => UIIndex == subUIArr.Count - 1;

    public override void OnStart()
    {
        base.OnStart();
        subUIArr =
        [
            new StepUI1(mSteps[0]),
            new StepUI2(mSteps[1]),
            new StepUI3(mSteps[2]),
            new StepUI4(mSteps[3]),
            new StepUI5(mSteps[4], this),
            new StepUI6(mSteps[5]),
        ];
        foreach (var step in subUIArr)
        {
            if (step is StepUI4)
                step.On<string, string>(StepUI.Next, StepBack4);
            else
                step.On(StepUI.Next, StepBack1);
            step.On(StepUI.Cancel, StepCancel);
        }
        mCloseBtn.Clicked.Add(CloseClick);
        ShowCurrentStep();
    }

    public override void OnDestroy()
    {
        foreach (var step in subUIArr)
            step.OnDestroy();
        subUIArr.Clear();
        base.OnDestroy();
    }

    void ShowCurrentStep()
    {
        for (var i = 0; i < subUIArr.Count; i++)
        {
            if (i == UIIndex)
                subUIArr[i].Open(null);
            else
                subUIArr[i].Close();
        }
    }

    /// <summary>Goes on after a step that has no values.</summary>
    void StepBack1() => NextUI();

    void StepCancel() => Close();

    /// <summary>Stores the values of the identity check, and goes on.</summary>
    void StepBack4(string ownerName, string cardNumber)
    {
        name = ownerName;
        num = cardNumber;
        NextUI();
    }

    void NextUI()
    {
        if (IsLastStep)
        {
            Close();
            LoginSceneService.Return();
            return;
        }
        UIIndex++;
        ShowCurrentStep();
    }

    /// <summary>
    /// Closes the window. After the last step, the player returns to the login, because the account no longer exists.
    /// </summary>
    void CloseClick()
    {
        if (IsLastStep)
            LoginSceneService.Return();
        Close();
    }
}
