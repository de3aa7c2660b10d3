namespace Ordovan.GameLogic.UI;

/// <summary>A hero in a list from which the player chooses one.</summary>
[Layout("HeroAdvanceCell")]
public sealed class HeroAdvanceCell : ScrollCellBase
{
    /// <summary>Raised with the hero whose card was clicked.</summary>
    public const int ON_CLICK = 2001;

    [Child("HeroItem")]
    SceneObject heroParent = null!;

    [Child("Chosen")]
    SceneObject mChosen = null!;

    HeroItem? mHeroItem;

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not General hero)
            return;
        mHeroItem ??= API.CommonUI.PopHeroItem(heroParent.Transform);
        mHeroItem?.Init(() => Raise(ON_CLICK, m_data));
        mHeroItem?.SetData(hero, showPhotoByGained: true);
        mChosen.SetActive(Selected);
    }

    public override void Destroy()
    {
        API.CommonUI.PushHeroItem(mHeroItem);
        mHeroItem = null;
        base.Destroy();
    }
}
