namespace Ordovan.GameLogic.UI;

/// <summary>
/// A place in the list: a main or branch city of the player, a fort where their armies are based, or a building of
/// their alliance.
/// </summary>
[Layout("LocalItemCell")]
public sealed class LocalItemCell : ScrollCellBase
{
    /// <summary>Raised with the data of the place that the player wants to see.</summary>
    public const int JumpTo = 10001;

    [Child("Button")]
    CButton mButton = null!;

    [Child("imgIconBg/imgIcon")]
    CImage mIcon = null!;

    [Child("txtCityName")]
    CText mName = null!;

    [Child("txtPlace")]
    CText mPlace = null!;

    [Child("imgArmyIcon/txtArmyNum")]
    CText mArmies = null!;

    public override void Init()
    {
        base.Init();
        mButton.Clicked.Add(() =>
        {
            if (m_data is LocalItemCellData place)
                Raise(JumpTo, place);
        });
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not LocalItemCellData place)
            return;
        mIcon.ChangeSprite(
            place.armyPos switch
            {
                ARMY_POS.GUILD_BARRACKS => "UI_BuildFunc_AllianceBarracks",
                ARMY_POS.GUILD_FORT => "UI_BuildFunc_Fortess",
                _ => place.bMainCity ? "UI_BuildFunc_SetMain" : "UI_BuildFunc_Auxiliary",
            }
        );
        mName.text = API.ChatDataTool.ProcessBuildName(place.Name);
        mPlace.text = Wording.Place(place.PosX, place.PosY);
        mArmies.text = place.ArmyNum.ToString();
    }
}

/// <summary>The data of a <see cref="LocalItemCell"/>.</summary>
/// <param name="bIsCity">Whether the place is on the page of the player's cities, which also lists forts where their
/// armies are based.</param>
public sealed record LocalItemCellData(
    string CityUID,
    string Name,
    int PosX,
    int PosY,
    ARMY_POS armyPos,
    int ArmyNum,
    int Level,
    bool bIsCity
)
{
    public bool bMainCity { get; } = CityUID == API.Role.MainCityUID;
}
