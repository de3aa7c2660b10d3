namespace Ordovan.GameLogic.UI;

// Messages for players who come back and have no city left.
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

    void ShowReSelectRegion()
    {
        var role = API.Role;
        if (
            !role.Inited
            || !role.IsAlreadyChooseProvince()
            || role.IsMainCityExist
            || role.SubCityCount != 0
            || role.ExtraCityCount != 0
        )
            return;
        // The player has left the city on purpose, and is looking at the provinces.
        if (role.LostCityReason == LostCityReasonType.LOST_REASON_SELECT_BORN)
            return;
        if (role.NewWrold)
            mNewWorldNode.SetActive(true);
        else if (role.AncientWorld)
            ShowView(country: true);
        else
        {
            mLoseCityTxt.text = GetLoseCityStr();
            mLoseCityNode.SetActive(true);
        }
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
