namespace Ordovan.GameLogic.UI;

// The messages for players who have lost their last city, or whose world was merged with another one. Those without a
// city can also let the server choose a place in their province.
public sealed partial class CreatPowerPanel
{
    [Child("LoseCity")]
    SceneObject mLoseCityNode = null!;

    [Child("LoseCity/Content")]
    CText mLoseCityTxt = null!;

    [Child("LoseCity/CloseBtn")]
    CButton mLoseCityCloseBtn = null!;

    [Child("LoseCity/Sure")]
    CButton mLoseCitySureBtn = null!;

    [Child("NewWorld")]
    SceneObject mNewWorldNode = null!;

    [Child("NewWorld/Picture")]
    CRawImage mNewWorldTex = null!;

    [Child("NewWorld/CloseBtn")]
    CButton mNewWorldCloseBtn = null!;

    [Child("NewWorld/Sure")]
    CButton mNewWorldSureBtn = null!;

    [Child("MapNode/Vargant")]
    CButton mVargantBtn = null!;

    [Child("MapNode/VargantTime")]
    SceneObject mVargantTimeNode = null!;

    [Child("MapNode/VargantTime/Time")]
    CText mVargantTimeTxt = null!;

    void StartLostCity()
    {
        mLoseCityCloseBtn.Clicked.Add(OnClickCloseLoseCity);
        mLoseCitySureBtn.Clicked.Add(OnClickCloseLoseCity);
        mNewWorldCloseBtn.Clicked.Add(OnClickCloseNewWorld);
        mNewWorldSureBtn.Clicked.Add(OnClickCloseNewWorld);
        API.UITools.SetRawImage(mNewWorldTex, ResourceDefine.BackgroundPath, "NewWorld");
    }

    /// <summary>
    /// Lets players choose a new place if they begin anew in an old nation, or if their world was merged with another
    /// one. For all others, the server chooses the place as soon as they confirm the message about their loss.
    /// </summary>
    void ShowReSelectRegion()
    {
        if (API.Role.AncientWorld)
        {
            ShowView(country: true);
            return;
        }
        ShowMap();
        if (API.Role.NewWrold)
        {
            mNewWorldNode.SetActive(true);
            return;
        }
        HideChoice();
        mLoseCityTxt.text = GetLoseCityStr();
        mLoseCityNode.SetActive(true);
    }

    /// <summary>
    /// Returns a text that says why the player has no city. It names the conqueror if they have carried something away.
    /// </summary>
    static string GetLoseCityStr()
    {
        var role = API.Role;
        if (role.LostCityReason == LostCityReasonType.LOST_REASON_RUIN)
            return API.Text.GetUIString("UILoseCityByRuinsBattle");
        var carried = CityPanle.FormatLoot(role.LostResInfo);
        return carried.Length == 0
            ? API.Text.GetUIString("UILoseCity")
            : API.Text.GetUIString("UIMyCity006", role.OccupyMainCity, carried); // "{0} broke through your walls and…"
    }

    void OnClickCloseLoseCity() => Raise(FindPlace);

    void OnClickCloseNewWorld() => mNewWorldNode.SetActive(false);

    // ---------- a place in the same province

    void StartVargantTime() => Countdown.Start(mVargantBtn, API.Role.VagrantTime, onChange: ShowVargantTime);

    void ShowVargantTime(long remaining)
    {
        mVargantBtn.Interactable = remaining == 0;
        mVargantTimeNode.SetActive(remaining > 0);
        if (remaining > 0)
            mVargantTimeTxt.text = API.Text.GetUIString("UIRedeployCD", API.UITools.GetTimeContent4(remaining));
    }

    void OnClickVargant() =>
        API.CommonUI.ShowMsgBox(
            API.Text.GetUIString("CityLost_Wander"),
            MessageBoxType.OK_CANCEL,
            _ => Raise(SEND_VARGANT_REQUEST),
            titleContent: "CreateRole_Wander"
        );
}
