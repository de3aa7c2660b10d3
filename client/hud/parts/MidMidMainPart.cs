namespace Ordovan.GameLogic.UI;

/// <summary>
/// The part in the middle, with effects and with the button to choose a new main city after the loss of the old one.
/// </summary>
[Layout("MainPanel", "MidMidPart")]
public sealed class MidMidMainPart : BaseMainPart
{
    const string RewardSound = "UI_GetReward";

    [Child("Effect/ExpEffect")]
    SceneObject mExpObject = null!;

    [Child("Effect/TaskFinish")]
    EffectWatcher mTaskFinishEffect = null!;

    [Child("ChangeCityButton", Optional = true)]
    CButton? mBtnChange;

    ExpEffect? expEffect;

    public override void OnStart(Transform? node, Canvas? canvas)
    {
        base.OnStart(node, canvas);
        expEffect = new(mExpObject, canvas);
        expEffect.OnStart();
        Click(mBtnChange, OnClickChangeCity);
    }

    public override void OnShow(bool isWorldScene)
    {
        base.OnShow(isWorldScene);
        Listen(EventDefine.OnCommitTaskSuccess, OnCommitTaskSuccess);
        expEffect?.OnShow();
    }

    public override void OnHide()
    {
        base.OnHide();
        mTaskFinishEffect.Owner.SetActive(false);
        expEffect?.OnHide();
    }

    public override void OnDestroy()
    {
        expEffect?.OnDestroy();
        expEffect = null;
        base.OnDestroy();
    }

    /// <inheritdoc cref="MainPanel.ShowChangeCity"/>
    public void ShowChangeCity(bool bFlag) => mBtnChange?.Owner.SetActive(bFlag);

    static void OnClickChangeCity() => API.UIService.Open<CityPanleService>();

    void OnCommitTaskSuccess(ObjectEvent e)
    {
        mTaskFinishEffect.Owner.SetActive(true);
        mTaskFinishEffect.ResetEffect();
        API.Sound.PlayUIAudio(RewardSound);
    }

    // ---------- not in use: the warning of attacks is a BeAttackEffect

    [Child("Effect/BeAttack", Optional = true)]
    SceneObject? mObjAttackEffect;

    public void ShowAttackEffect(bool alertFlag) => mObjAttackEffect?.SetActive(alertFlag);
}
