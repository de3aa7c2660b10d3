namespace Ordovan.GameLogic.UI;

// The notices for players who have lost their last city, or whose world was merged with another one.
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

    void StartNotices()
    {
        mLoseCityCloseBtn.Clicked.Add(OnClickCloseLoseCity);
        mLoseCitySureBtn.Clicked.Add(OnClickCloseLoseCity);
        mNewWorldCloseBtn.Clicked.Add(OnClickCloseNewWorld);
        mNewWorldSureBtn.Clicked.Add(OnClickCloseNewWorld);
        API.UITools.SetRawImage(mNewWorldTex, ResourceDefine.BackgroundPath, "NewWorld", "default");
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
}
