namespace Ordovan.GameLogic.Service;

/// <summary>
/// The base of the windows for forced collections. It keeps them up to date, and is about the city that the player is
/// in.
/// </summary>
public abstract class ForceCollectService<TPanel> : WindowService<TPanel>
    where TPanel : ForceCollectPanel, new()
{
    int done;

    protected override void OnStart(VarStore? varStore)
    {
        done = ForceCollect.mHadTimes;
        Receive(SC_UNLOCK_SUB_MSG.SC_SUB_MSG_FORCE_COLLECT, args =>
        {
            if (args.GetCount() > 4)
                Shown?.PlayEffect((ResType)args.GetInt(3), args.GetInt(4));
        });
        Follow(RolePropertyManager.ForceCollectCount, OnCount);
        Follow(RolePropertyManager.NextForceCollectTime, () => Shown?.Fresh());
        Listen(EventDefine.OnCityBaseResChange, e =>
        {
            if (MainCityDataService.IsShown(e))
                Shown?.Fresh();
        });
    }

    /// <summary>Reports a successful collection. The number also changes when a new day resets it to 0.</summary>
    void OnCount()
    {
        if (ForceCollect.mHadTimes > done)
            API.CommonUI.ShowSystemText(API.Text.GetSysString("ui_resForce_success"));
        done = ForceCollect.mHadTimes;
        Shown?.Fresh();
    }
}
