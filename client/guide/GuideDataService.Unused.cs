namespace Ordovan.GameLogic.Service;

// A second way to start tutorials, and older names.
public sealed partial class GuideDataService
{
    int mNewDrama => openingSteps;
    bool bOverDrama => hasSkippedOpening;
    public bool bNewDrama => IsBeforeOpeningBattle;
    GuideStep? mCurGuideStepInfo => currentStep;

    public void PerformGuide() => BeginNextStep();

    public void OnEndGuide() => PauseOrSkipOpening();

    public void EndCurGuide() => EndTutorial();

    public void OnSendEndGuideToSvr() => EndAllTutorials();

    void OnSendStartGuideID() => ReportStep();

    void ShowGuideButton(int id) => PlayTutorial(id);

    void OnSentCompleteClickGuide() => OnTargetClicked();

    void OnSentCompleteSlideGuide(BubbleEventBase e) => OnDropped(e);

    static void RefreshClickStateInGuidePanel(bool bCanClick) => AllowClicks(bCanClick);

    static void SetCaneraAllow(bool bFlag) => AllowCamera(bFlag);

    void ClearCreatArmy() => RemoveArmies();

    void OnCreateArmy(ArmyStep step) => BeginArmyStep(step);

    /// <summary>Stops listening for the action that the current step asks the player for.</summary>
    public void RemoveHandler() => RemoveListeners();

    /// <summary>Starts a tutorial.</summary>
    /// <param name="id">0 for the tutorial that the server has set for the player.</param>
    /// <param name="bInitGuide">Whether the server's tutorial replays the opening scene.</param>
    public void ShowGuide(int id, bool bInitGuide)
    {
        if (id == 0 && Role.GuideID != 0)
            StartServerTutorial(bInitGuide);
        else if (id == 0 && !IsTutorialOff)
            Pause();
        else if (id != 0)
            StartTaskTutorial(id);
    }
}
