namespace Ordovan.GameLogic.UI;

/// <summary>A talent in a tree, with the hero's level in it, and whether the hero can learn it.</summary>
[Layout("HeroTalentTreePanel", "UI/Tree/TalentP1")]
public sealed class TalentPointCell : ScrollCellBase
{
    /// <summary>Raised when a talent is clicked. Values: the number of its tree, and its own id.</summary>
    public const int ON_CLICK = 2001;

    [Child("Frame")]
    CImage mFrame = null!;

    [Child("Icon")]
    CImage mIcon = null!;

    [Child("Icon")]
    CButton mBtnIcon = null!;

    [Child("Chosen")]
    SceneObject mChosenImage = null!;

    [Child("Points")]
    CText mPoints = null!;

    [Child("Effect")]
    EffectWatcher mEffect = null!;

    public Action<HeroTalent>? Clicked { get; set; }
    public bool Chosen
    {
        set => mChosenImage.SetActive(value);
    }

    /// <summary>Plays the effect for a talent that the hero has just learned.</summary>
    public void PlayLearnEffect()
    {
        mEffect.Owner.SetActive(true);
        mEffect.ResetEffect();
    }

    public override void Init()
    {
        base.Init();
        mBtnIcon.Clicked.Add(() =>
        {
            if (m_data is HeroTalent talent)
                Clicked?.Invoke(talent);
        });
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        Owner.SetActive(value is HeroTalent);
        if (value is not HeroTalent talent)
            return;
        mIcon.ChangeSprite(talent.Step.PointIcon);
        mIcon.SetGray(talent.Level == 0);
        mFrame.SetGray(!talent.IsOpen);
        mPoints.text = talent.LevelText;
    }
}
