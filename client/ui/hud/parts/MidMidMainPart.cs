/*
 * Runs the task and experience effects, the attack sign and the city button in the middle of the
 * main screen. OnStart borrows the task effect from a shared pool and hangs it, hidden, before the
 * camera of the scene. Between OnShow and OnHide a committed task plays it with a sound; OnDestroy
 * gives it back.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>Effects in the middle of the screen, and the way to a new main city when the old one is lost.</summary>
[Layout("MainPanel", "MidMidPart")]
public sealed class MidMidMainPart : BaseMainPart
{
    const string RewardSound = "UI_GetReward";

    [Child("Effect/BeAttack", Optional = true)] SceneObject? mObjAttackEffect;
    [Child("Effect/ExpEffect")] SceneObject mExpObject = null!;
    [Child("ChangeCityButton", Optional = true)] CButton? mBtnChange;

    EffectWatcher? mTaskFinishEffect;
    ExpEffect? expEffect;

    /// <summary>Which of the shared effects fits the scene.</summary>
    static string? TaskFinishKey => OnWorldMap ? GlobalPoolManager.TaskFinish_WorldMap : InCity ? GlobalPoolManager.TaskFinish_MainCity : null;

    public override void OnStart(Transform? node, Canvas? canvas)
    {
        base.OnStart(node, canvas);
        expEffect = new(mExpObject, canvas);
        expEffect.OnStart();
        // Registered during the start, so it lasts through hiding until OnDestroy; a missing
        // button is passed over.
        Click(mBtnChange, OnClickChangeCity);
        InitTaskFinishEffect();
    }

    public override void OnShow(bool isWorldScene)
    {
        // Goes first: it ends what the last showing followed and makes Listen count for this
        // showing only. A Listen before it would outlast the first hiding, and in later showings
        // be ended at once.
        base.OnShow(isWorldScene);
        Listen(EventDefine.OnCommitTaskSuccess, OnCommitTaskSuccess);
        expEffect?.OnShow();
    }

    public override void OnHide()
    {
        base.OnHide();
        if (mTaskFinishEffect is { Alive: true }) mTaskFinishEffect.Owner.SetActive(false);
        expEffect?.OnHide();
    }

    public override void OnDestroy()
    {
        if (mTaskFinishEffect is { Alive: true } effect)
        {
            effect.Owner.SetActive(false);
            // The key follows the scene of this moment; outside world map and city there is none,
            // and the effect is destroyed instead of pooled.
            if (TaskFinishKey is { } key) API.CityPool.PushItem(key, effect.Owner);
            else EngineObject.Destroy(effect.Owner);
        }
        expEffect?.OnDestroy();
        (mTaskFinishEffect, expEffect) = (null, null);
        base.OnDestroy();
    }

    public void ShowChangeCity(bool bFlag) => mBtnChange?.Owner.SetActive(bFlag);
    public void ShowAttackEffect(bool alertFlag) => mObjAttackEffect?.SetActive(alertFlag);

    static void OnClickChangeCity() => API.UIService.Open<CityPanleService>();

    void InitTaskFinishEffect()
    {
        // With no key or no living effect in the pool the field stays null, and a committed task
        // then brings neither effect nor sound.
        if (TaskFinishKey is not { } key || API.CityPool.PopItem(key) is not { Alive: true } effect) return;
        var (camera, distance, scale) = OnWorldMap ? (API.Camera.MainCamera, 28, 1f) : (API.Camera.MainCityCamera, 12, 0.5f);
        mTaskFinishEffect = effect.Get<EffectWatcher>();
        // As a child of the camera it keeps its place on the screen: 28 units ahead on the world
        // map, 12 at half size in the city.
        effect.Transform.SetParent(camera?.Transform, keepWorld: false);
        (effect.Transform.LocalPosition, effect.Transform.LocalRotation, effect.Transform.LocalScale) = (new(0, 0, distance), Quaternion.Identity, new(scale));
        effect.SetActive(false);
    }

    void OnCommitTaskSuccess(ObjectEvent e)
    {
        if (mTaskFinishEffect is not { Alive: true } effect) return;
        effect.ResetEffect();
        effect.Owner.SetActive(true);
        API.Sound.PlayUIAudio(RewardSound);
    }
}
