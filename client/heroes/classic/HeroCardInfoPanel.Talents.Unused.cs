/*
 * Shows the hero's main talent tree and the equipment worn. QueryAllTreeInfo empties
 * mTalentPointDic and raises a query for each tree; SetTalent merges points into the dictionary,
 * and FreshTalentTreeType derives text and icon from it. RefreshEquip looks up the worn piece and
 * leaves the drawing to RefreshEquipByRecord. Apart from StartTalents, which connects the buttons,
 * the callers must see to it that mGeneral is set before they query or draw equipment.
 */
using static Ordovan.GameLogic.Service.HeroCardInfoPanelService;

namespace Ordovan.GameLogic.UI;

// Not in use, like the whole class: the hero's talents and equipment.
public sealed partial class HeroCardInfoPanel
{
    const int FirstTree = 1;
    const int TreeCount = 3;
    const string TreeType = "TalentTreeType";

    [Child("KBG/talentbg")]
    SceneObject mTalents = null!;

    [Child("KBG/talentbg/TalentBtn")]
    CButton mTalentBtn = null!;

    [Child("KBG/talentbg/TalentBtn")]
    CRawImage mTalentIcon = null!;

    [Child("KBG/talentbg/TalentBtn/redpoint")]
    SceneObject mTalentRedPoint = null!;

    [Child("KBG/talentbg/TalentState")]
    CText mTalentState = null!;

    [Child("KBG/Equip")]
    CButton mBtnEquip = null!;

    [Child("KBG/Equip/Icon")]
    CRawImage mEquipIcon = null!;

    [Child("KBG/Equip/Name")]
    CText mEquipName = null!;

    /// <summary>
    /// Points by the number of their tree. SetTalent keeps one entry per nPointID in a tree, which
    /// the sums in TalentTreeType rely on.
    /// </summary>
    readonly Dictionary<int, List<PointServerDate>> mTalentPointDic = [];

    /// <summary>The number of the talent tree in which the hero has the most points.</summary>
    int TalentTreeType =>
        mTalentPointDic
            .Where(static tree => tree.Key >= 0 && tree.Value.Count > 0)
            .OrderByDescending(static tree => tree.Value.Sum(static point => point.nPointValue))
            .Select(static tree => tree.Key)
            .FirstOrDefault(FirstTree);

    void StartTalents()
    {
        // The tree is worked out at the click, so it reflects the points received by then.
        RaiseOnClick(mTalentBtn, TALENTTREE, hero => new HeroTalentTreePanelService.Arguments(hero, TalentTreeType));
        mBtnEquip.Clicked.Add(() =>
        {
            if (mGeneral is { } hero)
                HeroEquipPanelService.OpenFor(hero);
        });
    }

    void QueryAllTreeInfo()
    {
        // Emptied before the redraw, so that the previous hero's points don't count. Until new
        // points are set, the page shows FirstTree.
        mTalentPointDic.Clear();
        FreshTalentTreeType();
        // Asks for trees 1, 2 and 3; the upper bound, 4, is excluded.
        for (var tree = FirstTree; tree < FirstTree + TreeCount; tree++)
            Raise(ON_QUERY_TREE_INFO, mGeneral!.strUID, tree);
    }

    /// <summary>Adds a talent point. It replaces the old entry if the point has only gained a level.</summary>
    public void SetTalent(PointServerDate point, bool refreshUI)
    {
        if (!mTalentPointDic.TryGetValue(point.nTreeID, out var tree))
        {
            tree = [];
            mTalentPointDic[point.nTreeID] = tree;
        }
        // Without this, a point that rises from 1 to 2 would count as 3 in its tree's sum.
        tree.RemoveAll(oldPoint => oldPoint.nPointID == point.nPointID);
        tree.Add(point);
        if (refreshUI)
            FreshTalentTreeType();
    }

    public void SetTalent(List<PointServerDate> points, bool refreshUI)
    {
        // Redraws are held back inside the loop, so a whole list causes one at most.
        foreach (var point in points)
            SetTalent(point, refreshUI: false);
        if (refreshUI)
            FreshTalentTreeType();
    }

    void FreshTalentTreeType()
    {
        // The same string is text key and icon name. Sums of 5 in tree 1 and 8 in tree 2 give
        // "TalentTreeType2"; with no points it ends in 1.
        var type = TreeType + TalentTreeType;
        mTalentState.text = API.Text.GetUIString(type);
        API.UITools.SetRawImage(mTalentIcon, ResourceDefine.HeroTalentTreeTypeIconPath, type);
        API.UIService.Running<HeroPropDetailService>()?.UpdateUI();
    }

    /// <summary>Shows talents and equipment, which only heroes of the player have.</summary>
    public void RefreshEquip()
    {
        mTalents.SetActive(IsOwn);
        mBtnEquip.Owner.SetActive(IsOwn);
        var equipment = API.DataService.Running<HeroEquipDataService>();
        // For heroes that aren't IsOwn this passes null, which clears the icon.
        RefreshEquipByRecord(IsOwn ? equipment?.GetEquipRecord(mGeneral!.objIndex)?.Data.FirstOrDefault() : null);
    }

    /// <summary>Shows the piece of equipment that the hero wears.</summary>
    /// <param name="worn">The hero's equipment. Null for none.</param>
    public void RefreshEquipByRecord(HeroEquipRecordInfo? worn)
    {
        // An EquipID without a table row is shown like no equipment.
        var piece = worn is null ? null : DSerMgr.Ins.SuperItemSer.GetHeroInfoByHeroId(worn.EquipID);
        mEquipIcon.Owner.SetActive(piece is not null);
        mEquipName.text = piece is null
            ? HeroEquipPanelService.GetNoEquipmentText(mGeneral!)
            : API.Text.GetNameString(piece.Name);
        // A piece with a null or empty Icon uses ImgBg instead.
        if (piece is not null)
            API.UITools.SetRawImage(
                mEquipIcon,
                ResourceDefine.ItemIcon,
                piece.Icon is { Length: > 0 } icon ? icon : piece.ImgBg
            );
    }
}
