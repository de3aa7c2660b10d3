namespace Ordovan.GameLogic.UI;

/// <summary>A row with a fighting army and its leading hero. Tapping it shows the army on the map.</summary>
[Layout("FightArmyLoopScrollItem")]
public sealed class FightArmyLoopScrollItem : ScrollCellBase
{
    /// <summary>Raised when the player clicks the row, with its <see cref="FightArmyItemData"/>.</summary>
    public const int FightArmy_Selected = 2001;

    [Child("BaseHero")]
    SceneObject mHeroPlace = null!;

    [Child("txtName")]
    CText mName = null!;

    [Child("txtPosition")]
    CText mPosition = null!;

    [Child("Click")]
    CButton mClick = null!;

    HeroItem? mHero;

    public override void Init()
    {
        base.Init();
        mClick.Clicked.Add(() =>
        {
            if (m_data is FightArmyItemData row)
                Raise(FightArmy_Selected, row);
        });
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not FightArmyItemData row || GeneralInfoService.FindByUID(row.armyInfo.generalUID) is not { } hero)
            return;
        mHero ??= API.CommonUI.PopHeroItem(mHeroPlace.Transform);
        mHero?.SetData(hero, showPhotoByGained: false);
        mName.text = API.Text.GetNameString(hero.strID);
        mPosition.text = Wording.Place(row.nDataX, row.nDataY);
    }

    public override void Destroy()
    {
        API.CommonUI.PushHeroItem(mHero);
        mHero = null;
        base.Destroy();
    }
}
