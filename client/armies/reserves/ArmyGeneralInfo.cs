namespace Ordovan.GameLogic.UI;

/// <summary>
/// A row with an army's leader: portrait, name, level and stars. It also shows where the army is or what it is doing,
/// and how long its new soldiers still take.
/// </summary>
[Layout("ArmyGeneralInfo")]
public sealed class ArmyGeneralInfo : ScrollCellBase
{
    /// <summary>Raised when the player clicks the leader, with the <see cref="ArmyInfo"/> of the army.</summary>
    public const int OnClickHero = 10001;

    static readonly Color recruitingColor = new(0.5f, 0.5f, 0.5f);
    static readonly Color normalColor = Colors.White;

    [Child("image")]
    CPhotoImage mRawImageGeneral = null!;

    [Child("image")]
    CButton mButton = null!;

    [Child("NameBg/name")]
    CText mTextGeneralName = null!;

    [Child("Stars/{0}", From = 0, To = 5)]
    SceneObject[] mObjStartList = null!;

    [Child("LevelBG/Lv")]
    CText mTextGeneralLv = null!;

    [Child("Time")]
    SceneObject mObjRecruit = null!;

    [Child("Time/TxtTime")]
    CText mTextRecruitTime = null!;

    [Child("txtPosition")]
    CText txtPosition = null!;

    public override void Init()
    {
        base.Init();
        mButton.Clicked.Add(() => Raise(OnClickHero, m_data));
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not ArmyInfo army || GeneralInfoService.FindByUID(army.generalUID) is not { } general)
            return;
        mTextGeneralName.text = API.Text.GetNameString(general.strID);
        mTextGeneralLv.text = API.Text.GetUIString("HeroCardInfoPanel_Level", general.nLevel);
        for (var star = 0; star < mObjStartList.Length; star++)
            mObjStartList[star].SetActive(star < general.nColor);
        var isRecruiting = general.lRecruitTime > GameTime.GetServerTimestamp;
        mObjRecruit.SetActive(isRecruiting);
        mRawImageGeneral.Color = isRecruiting ? recruitingColor : normalColor;
        if (isRecruiting)
            Countdown.Start(mTextRecruitTime, general.lRecruitTime, () => SetData(army));
        txtPosition.text = army.StateText is { Length: > 0 } state ? state : army.strPosCityName;
        // Refresh when the army has recovered, because the server sends no message about it.
        if (army.StateEnds > GameTime.GetServerTimestamp)
            Countdown.Start(txtPosition, army.StateEnds, () => SetData(army), static _ => { });
        else
            Countdown.End(txtPosition);
        mRawImageGeneral.SetTexture(API.UITools.GetHeroPath(general.strID));
    }
}
