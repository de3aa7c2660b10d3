using CreateSceneType = Ordovan.GameLogic.Manager.SceneManager.CreateSceneType;

namespace Ordovan.GameLogic.UI;

/// <summary>
/// The window for creating a role. It has three views: name and portrait, the map of provinces, and the choice of an
/// old nation. Players who have lost their last city come back to the map or to the nations.
/// </summary>
[Layout("CreatPowerPanel")]
public sealed partial class CreatPowerPanel : IPanel
{
    /// <summary>Raised when the panel needs to know which provinces still accept new players.</summary>
    public const int SEND_PROVINCE_STATE_REQUEST = 1;

    /// <summary>
    /// Raised when the player has chosen a province or region for their city. Values: the id of the province, and the
    /// reason as a <see cref="SceneManager.CreateSceneType"/>.
    /// </summary>
    public const int SEND_PROVINCE_CHOOSE_REQUEST = 2;

    /// <summary>Raised when the player lets the server choose a free place in their province.</summary>
    public const int SEND_VARGANT_REQUEST = 3;

    /// <summary>
    /// Raised when the player confirms the message about the loss of their city. The message stays until the server has
    /// found a new place.
    /// </summary>
    public const int FindPlace = 4;

    /// <summary>
    /// Raised when the player has chosen a name and a portrait for their role. Values: the name, and the portrait's id.
    /// </summary>
    public const int CreateRole = 5;

    /// <summary>Raised when the player clicks a portrait.</summary>
    public const int SelectHeroEvent = 10002;

    [Child("NameNode")]
    SceneObject mNameNode = null!;

    [Child("JoinCountry")]
    SceneObject mJoinCountryNode = null!;

    CreateSceneType mCreateSceneType = CreateSceneType.None;

    /// <summary>
    /// Whether the player has already been asked to choose a province. The map isn't built a second time.
    /// </summary>
    bool isAlreadyShow;

    JoinCountrySubPanel? mJoinCountrySubPanel;

    public override void OnStart()
    {
        base.OnStart();
        StartNameForm();
        StartLostCity();
        mJoinCountrySubPanel = new(mJoinCountryNode);
        MapStart();
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        if (varStore is null)
            return;
        mCreateSceneType = CreatePowerSceneService.GetReason(varStore);
        ShowMapOrName(mCreateSceneType);
    }

    /// <summary>Shows the view that fits the situation: for the name, for the old nation or for the province.</summary>
    public void ShowMapOrName(CreateSceneType type)
    {
        // If the server has no old nations, let the player choose a province.
        if (type == CreateSceneType.JoinCountry && API.Role.CreateRoleCountryNew.Length == 0)
            type = CreateSceneType.AlreadyCreateRole;
        switch (type)
        {
            case CreateSceneType.NoCreateRole:
                ShowView(name: true);
                RefreshHeadIconData();
                break;
            case CreateSceneType.JoinCountry:
                ShowView(country: true);
                break;
            case CreateSceneType.CityMove:
                ShowReSelectRegion();
                break;
            default:
                ShowMap();
                break;
        }
    }

    void ShowMap()
    {
        if (isAlreadyShow)
            return;
        isAlreadyShow = true;
        ShowView(map: true);
        MapShow();
    }

    /// <summary>Shows one of the three views and hides the others.</summary>
    void ShowView(bool name = false, bool map = false, bool country = false)
    {
        mNameNode.SetActive(name);
        mMapNode.SetActive(map);
        if (country)
            mJoinCountrySubPanel?.Open(null);
        else
            mJoinCountrySubPanel?.Close();
    }

    /// <summary>
    /// Updates the map when the shape of the screen has changed, because a wider window shows more of it. The layout
    /// adapts on its own.
    /// </summary>
    public void OnRefreshHeroPanel()
    {
        if (mMapNode.Active && mProvincePosDic.Count > 0)
            FreshMapUI();
    }

    public override void OnDestroy()
    {
        Helper.Timer.DestroyTimer(FixingCreatingRoleTimerHandler);
        OnHideMap();
        DestroyRoll();
        mJoinCountrySubPanel?.OnDestroy();
        mJoinCountrySubPanel = null;
        base.OnDestroy();
    }

    // ---------- not in use

    /// <summary>Raised with the index of the region's tab that the player has selected.</summary>
    public const int SelectArenaEvent = 10001;

    /// <summary>
    /// Does nothing. Meant for texts from a keyboard outside of the window, which only some systems have.
    /// </summary>
    public void OnUwpChatText(ObjectEvent e) { }
}
