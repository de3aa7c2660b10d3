namespace Ordovan.GameLogic.UI;

/// <summary>
/// The animation of gained prestige: the number appears, above the place where it was earned if that is on the screen,
/// and flies to the display of the player's level.
/// </summary>
public sealed class ExpEffect(SceneObject go, Canvas? _canvas)
{
    const float GrowSeconds = 1;
    const float GrowScale = 1.5f;
    const float EndScale = 0.5f;
    const float GapAfterTitle = 25;
    const float NumberOffsetY = -3.4f;
    const string UnlockedArea = "UNLockAreaNpc";

    readonly Subscriptions subscriptions = new();
    readonly FlyEffect flyEffect = new();
    SceneObject? mEffect;
    NumText? mExpNum;
    CText? mTxtTitle;

    public void OnStart()
    {
        mEffect = go.Transform.Find("Effect_UI_GetRes")?.Owner;
        mExpNum = go.Transform.Find("NumText")?.Owner.Get<NumText>();
        mTxtTitle = go.Transform.Find("Title")?.Owner.Get<CText>();
    }

    public void OnShow() =>
        subscriptions.Receive<PrestigeGain>(ServerMsgDefine.SERVER_CUSTOMMSG_PRESTIGE, OnExpMessage);

    public void OnHide()
    {
        OnFlyFinishHandler(null);
        subscriptions.End();
    }

    public void OnDestroy() => flyEffect.Destroy();

    public void OnExpMessage(PrestigeGain gain)
    {
        // If the source isn't a member of the enum, the message contains the amount in the field for the position.
        var amount = Enum.IsDefined(gain.Source) ? gain.Amount : gain.XOrBuilding;
        if (amount < 1)
        {
            LogHelper.LogWarning("Add Exp is zero !");
            return;
        }
        // End the animation of an earlier gain, because both use the same object.
        OnFlyFinishHandler(null);
        ((CanvasRect)go.Transform).AnchoredPosition3 = GetStartPosition(gain);
        go.SetActive(true);
        if (mExpNum is not null)
        {
            mExpNum.Num = amount;
            if (mTxtTitle is not null)
                mTxtTitle.text = API.Text.GetUIString("UI_EXP");
            mExpNum.Box.AnchoredPosition = new((mTxtTitle?.PreferredWidth ?? 0) + GapAfterTitle, NumberOffsetY);
        }
        TweenScale.Begin(go, GrowSeconds, new(GrowScale)).Finished.Add(Fly);
    }

    /// <summary>
    /// Returns the place where the prestige was earned if it is visible on the screen, otherwise zero, the usual
    /// position.
    /// </summary>
    Vector3 GetStartPosition(PrestigeGain gain)
    {
        var position = Vector3.Zero;
        switch (gain.Source)
        {
            case ExpSouce.PRESTIGE_UNLOCK_GRID or ExpSouce.PRESTIGE_BUILD_LEVEL_UP when IsInAnotherCity(gain):
                break;
            case ExpSouce.PRESTIGE_UNLOCK_GRID:
                GetUnLockPosition(gain.YOrPlace, ref position);
                break;
            case ExpSouce.PRESTIGE_BUILD_LEVEL_UP:
                GetBuildPosition(gain.YOrPlace, ref position);
                break;
            case ExpSouce.PRESTIGE_BATTLE_GRID or ExpSouce.PRESTIGE_BATTLE_CITY:
                GetTilePosition(gain.XOrBuilding, gain.YOrPlace, ref position);
                break;
        }
        return position;
    }

    void Fly()
    {
        flyEffect.AddEventListener(FlyEffect.OnFlyFinish, OnFlyFinishHandler);
        ResetEfect(mEffect);
        flyEffect.ToCounter(go, (int)ItemType.RoleExp, EndScale);
    }

    /// <summary>Ends the animation and hides the number.</summary>
    public void OnFlyFinishHandler(BubbleEventBase? bEvent)
    {
        flyEffect.RemoveEventListener(FlyEffect.OnFlyFinish, OnFlyFinishHandler);
        foreach (var tween in new TweenBase?[] { go.Get<TweenScale>(), go.Get<TweenPosition>() })
            if (tween is not null)
                tween.Enabled = false;
        go.Transform.LocalPosition = Vector3.Zero;
        go.Transform.LocalScale = Vector3.One;
        go.SetActive(false);
    }

    // ---------- start position of the animation; the methods return false when the place is not visible

    public bool GetUnLockPosition(int mNpcID, ref Vector3 vector3) =>
        City is { } city
        && TryGetPosition(city.GetPathingPosition(UnlockedArea, mNpcID), API.Camera.MainCityCamera, ref vector3);

    /// <summary>Finds where a building of the shown city is on the screen. Returns false if it isn't visible.</summary>
    public bool GetBuildPosition(int BuildID, ref Vector3 vector3) =>
        City is { } city && TryGetPosition(city.GetBuildingPosition(BuildID), API.Camera.MainCityCamera, ref vector3);

    /// <summary>Finds where a tile of the world map is on the screen. Returns false if it isn't visible.</summary>
    public bool GetTilePosition(int TileX, int TileY, ref Vector3 vector3) =>
        API.Scene.CurSceneType == SceneType.MainScene
        && TryGetPosition(WorldMapManager.GetWorldPosition(TileX, TileY), Camera.Main, ref vector3);

    /// <summary>
    /// Returns whether the prestige was earned in a city other than the shown one. Without this check it would appear
    /// here too, because all cities use the same ids for plots and regions.
    /// </summary>
    static bool IsInAnotherCity(PrestigeGain gain) => gain.City.Length > 0 && gain.City != BuildingWindows.CityUID;

    static MainCitySceneService? City =>
        API.Scene.CurSceneType == SceneType.MainCityScene ? MainCitySceneService.Shown : null;

    bool TryGetPosition(Vector3? world, Camera? camera, ref Vector3 position)
    {
        if (world is not { } worldPosition || camera is null || _canvas is null)
            return false;
        var screen = camera.ToScreen(worldPosition);
        // Outside of the screen, the player wouldn't see the animation.
        if (screen.X < 0 || screen.X > Screen.Width || screen.Y < 0 || screen.Y > Screen.Height)
            return false;
        if (_canvas.Box.ScreenToLocal(new(screen.X, screen.Y), _canvas.Camera, out var local))
            position = new(local, 0);
        return true;
    }

    /// <summary>Restarts all animations and particle effects at the lowest level of the hierarchy.</summary>
    public static void ResetEfect(SceneObject? go)
    {
        if (go is null)
            return;
        for (var i = 0; i < go.Transform.Count; i++)
        {
            var part = go.Transform[i].Owner;
            if (part.Transform.Count > 0)
                ResetEfect(part);
            else if (part.Get<ClipPlayer>() is not null || part.Get<Particles>() is not null)
            {
                part.SetActive(false);
                part.SetActive(true);
            }
        }
    }
}
