/*
 * Shows one holding as a row of AllianceCityPanel's list and turns clicks on it into events.
 * SetData stores the holding and fills the texts, while Init connects the buttons. The panel
 * handles selection and asks before moving to the map; it passes deletion on to its service.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>A city, fort or other holding of the alliance, in a list.</summary>
[Layout("AllianceCityCell")]
public sealed class AllianceCityCell : ScrollCellBase
{
    [Child("Name/Text")]
    CText mName = null!;

    [Child("txtCityType")]
    CText mType = null!;

    [Child("TXTlV")]
    CText mLevel = null!;

    [Child("c")]
    CButton mNameBtn = null!;

    [Child("MainCoord")]
    CButton mCoord = null!;

    [Child("MainCoord/Text")]
    CText mCoordText = null!;

    [Child("BtnDelete")]
    CButton mDelete = null!;

    [Child("imgSelected")]
    SceneObject mSelected = null!;

    /// <summary>
    /// Read by the handlers at the time of the click, so they act on the holding that SetData
    /// stored last.
    /// </summary>
    AllianceCityInfo? mCityInfo;

    public override bool Selected
    {
        get => base.Selected;
        set
        {
            base.Selected = value;
            mSelected.SetActive(value);
        }
    }

    public override void Init()
    {
        base.Init();
        mNameBtn.Clicked.Add(SelectCity);
        mCoord.Clicked.Add(() =>
        {
            // Selects the row first, so that the panel's details match the place it asks about.
            SelectCity();
            if (mCityInfo is { } city)
                Raise(AllianceCityPanel.ON_CLICK_MAINPOS, city.CoordX, city.CorrdY);
        });
        mDelete.Clicked.Add(() =>
        {
            if (mCityInfo is { } city)
                Raise(AllianceCityPanel.ON_CLICK_DELETE, city.CoordX, city.CorrdY);
        });
    }

    void SelectCity() => Raise(AllianceCityPanel.ON_CLICK_CITYNAME, mCityInfo);

    /// <summary>
    /// Shared with the panel, so that the row, the details and the upgrade window name a holding
    /// alike.
    /// </summary>
    public static string GetName(AllianceCityInfo city) => API.ChatDataTool.ProcessBuildName(city.NaturalName);

    public override void SetData(object? value)
    {
        base.SetData(value);
        // Null for any other kind of value; the coordinate and delete events are then not raised.
        mCityInfo = value as AllianceCityInfo;
        if (mCityInfo is not { } city)
            return;
        mName.text = GetName(city);
        mType.text = city.strType;
        mCoordText.text = Wording.Place(city.CoordX, city.CorrdY);
        mLevel.text =
            city.Level > 0 ? API.Text.GetUIString("Global_Level", city.Level) : API.Text.GetUIString("BuildDetail004"); // "Under construction"
        // Barracks never have the button, although they are alliance buildings, too.
        mDelete.Owner.SetActive(
            API.Role.HasGuildRight(EAllianceRight.GUILD_AUZ_DESTORY_GUILD_BUILD)
                && city is { IsFort: true, Kind: not CityType.CONF_CITY_TYPE_BARRACKS }
        );
    }
}
