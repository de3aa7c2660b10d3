namespace Ordovan.GameLogic.UI;

/// <summary>A row with a city's place, and the reserves and the training of each soldier type.</summary>
[Layout("SoliderSourceCellItem")]
public sealed class SoliderSourceCellItem : ScrollCellBase
{
    /// <summary>Raised when the player clicks the city's place, with its X and Y on the map.</summary>
    public const int JUMPTO = 10001;

    /// <summary>Raised when the player wants to train infantry, with the arguments for the training window.</summary>
    public const int REDIFINF = 10002;

    /// <summary>Raised when the player wants to train cavalry, with the arguments for the training window.</summary>
    public const int REDIFCAV = 10003;

    /// <summary>Raised when the player wants to train archers, with the arguments for the training window.</summary>
    public const int REDIFARC = 10004;

    /// <summary>Raised when the player wants to dismiss the reserves of an outpost, with its UID.</summary>
    public const int DISSOLVE = 10005;

    [Child("City/txtCityName")]
    CText CityName = null!;

    [Child("City/restype")]
    CText CityType = null!;

    [Child("BtnPosition")]
    CButton mGoto = null!;

    [Child("BtnPosition/location")]
    CText mPosition = null!;

    [Child("Layout/{0}", From = 1, To = 3)]
    SceneObject[] places = null!;

    [Child("BtnDissolve")]
    CButton DissolveBtn = null!;

    SoldierSource[] sources = [];

    public override void Init()
    {
        base.Init();
        sources = [.. places.Select((root, index) => new SoldierSource(root, () => Recruit((SoldierClass)index)))];
        mGoto.Clicked.Add(() =>
        {
            if (m_data is RedifInfo city)
                Raise(JUMPTO, city.PosX, city.PosY);
        });
        DissolveBtn.Clicked.Add(() =>
        {
            if (m_data is RedifInfo city)
                Raise(DISSOLVE, city.CityUID);
        });
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not RedifInfo city)
            return;
        CityName.text = city.CurPosition;
        CityType.text = API.Text.GetUIString(
            city.CityType switch
            {
                eCitySort.MainCity => "Redeploy_ZhuCheng",
                eCitySort.SubCity => "UISUBCITY",
                _ => "UIEXTRACITY",
            }
        );
        var isHidden = city is { PosX: 0, PosY: 0 } || Island.IsHidden(city.PosX, city.PosY);
        mPosition.text = isHidden ? Wording.HiddenPlace : Wording.Place(city.PosX, city.PosY);
        foreach (var (soldierClass, source) in Recruits.Classes.Zip(sources))
            source.Show(city.GetReserves(soldierClass), city.CityType != eCitySort.FuShuCity);
        DissolveBtn.Owner.SetActive(city.CityType == eCitySort.FuShuCity);
    }

    void Recruit(SoldierClass soldierClass)
    {
        if (m_data is not RedifInfo city)
            return;
        if (city.CityType == eCitySort.FuShuCity)
            API.CommonUI.ShowSystemText(API.Text.GetUIString("UI_SoliderSource_06")); // "Outposts can't recruit."
        else if (city.GetReserves(soldierClass) is { HasCamp: true } source)
            Raise(
                REDIFINF + (int)soldierClass,
                new RecruitRedifPanelService.Arguments(new(source.BuildType, source.BuildID), city.CityUID)
            );
        else
            API.CommonUI.ShowSystemText(
                API.Text.GetUIString(
                    soldierClass switch
                    {
                        SoldierClass.Infantry => "UI_SoliderSource_07", // "Build an infantry camp first."
                        SoldierClass.Cavalry => "UI_SoliderSource_08", // "Build stables first."
                        _ => "UI_SoliderSource_09", // "Build an archery range first."
                    }
                )
            );
    }
}
