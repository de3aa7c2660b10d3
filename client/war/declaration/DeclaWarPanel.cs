using static Ordovan.GameLogic.Service.DeclaWarPanelService;

namespace Ordovan.GameLogic.UI;

/// <summary>The window for declaring a war, with the conditions for it and the stratagem to begin with.</summary>
[Layout("DeclaWarPanel")]
public sealed class DeclaWarPanel : IPanel
{
    /// <summary>Raised when the player declares the war.</summary>
    public const int DECLA_WAR = 2003;

    /// <summary>
    /// Raised after <see cref="DECLA_WAR"/> with the id of the stratagem to begin the war with, 0 for a random one.
    /// </summary>
    public const int STRATAGEM = 2004;

    [Child("UIFrame/Title")]
    CText mTitleTxt = null!;

    [Child("UIFrame/btnClose")]
    CButton mCloseBtn = null!;

    [Child("StratagemName/Text")]
    CText mStratagemTxt = null!;

    [Child("BtnDecla")]
    CButton mDeclaWarBtn = null!;

    [Child("BtnStratagem")]
    CButton mStratagemBtn = null!;

    [Child("CondScroll")]
    LoopVerticalScrollRect mRect = null!;

    /// <summary>The chosen stratagem, or null for a random one.</summary>
    DStratagemWarInfo? mStratageminfo;

    public override void OnStart()
    {
        base.OnStart();
        mDeclaWarBtn.Interactable = false;
        mDeclaWarBtn.Clicked.Add(() =>
        {
            if (mDeclaWarBtn.LooksDisabled)
            {
                API.CommonUI.ShowSystemText(API.Text.GetUIString(WarRules.ConditionsNotMet));
                return;
            }
            Raise(DECLA_WAR);
            Raise(STRATAGEM, mStratageminfo?.ID ?? 0);
            Close();
        });
        mStratagemBtn.Clicked.Add(static () => API.UIService.Open<StratagemPanelService>());
        mCloseBtn.Clicked.Add(Close);
        mRect.SetCellClass<DeclaCondCell>();
        SetRandomStratagem();
    }

    public void ShowBuildName(string name) => mTitleTxt.text = API.Text.GetUIString("UI_DeclaWarTitle", name);

    /// <summary>Shows the conditions that have been checked. The button stays disabled until all of them are.</summary>
    public void Show(IReadOnlyDictionary<DeclaCond, bool> conditions, string cityName)
    {
        mRect.Fill(
            conditions
                .Select(condition => new DeclaCondData(
                    API.Text.GetUIString($"DeclaCond_{(int)condition.Key}", cityName),
                    condition.Value
                ))
                .ToList()
        );
        mDeclaWarBtn.Interactable = conditions.Count == Enum.GetValues<DeclaCond>().Length;
        mDeclaWarBtn.LooksDisabled = conditions.Values.Any(static isMet => !isMet);
    }

    public void SetRandomStratagem()
    {
        mStratageminfo = null;
        mStratagemTxt.text = API.Text.GetUIString("UI_Stratagem_Random");
    }

    public void SetStratagem(int stratagemID)
    {
        mStratageminfo = Tables.Get<DStratagemWarSer>()?.GetDStratagemWarInfo(stratagemID);
        mStratagemTxt.text = API.Text.GetUIString(
            mStratageminfo is { Name.Length: > 0 } chosen ? chosen.Name : "UI_DeclarWar_Stratagem_Empty"
        );
    }
}

/// <summary>A condition for the war, and whether it is met.</summary>
public sealed record DeclaCondData(string desc, bool cond);

/// <summary>The row of a <see cref="DeclaCondData"/>.</summary>
[Layout("DeclaCondCell")]
public sealed class DeclaCondCell : ScrollCellBase
{
    const float Margin = 24;

    [Child("Text")]
    CText condDesc = null!;

    [Child("txtSuccess")]
    CText successTxt = null!;

    [Child("imgSuccess")]
    CImage imgSuccess = null!;

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not DeclaCondData condition)
            return;
        condDesc.text = condition.desc;
        if (Transform is CanvasRect box)
            ResetItemSize(box.Size with { Y = condDesc.preferredHeight + Margin });
        imgSuccess.Owner.SetActive(condition.cond);
        // "Met" / "Not met"
        successTxt.text = API.Text.GetUIString(condition.cond ? "AllianceNation007" : "AllianceNation008");
    }
}
