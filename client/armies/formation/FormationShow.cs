namespace Ordovan.GameLogic.UI;

/// <summary>
/// The layout of a formation: its symbol, and for each position a marker with the required soldier type or the hero.
/// </summary>
public sealed partial class FormationShow : Component
{
    [Child("RawImage")]
    CRawImage mRawImageFormation = null!;

    [Child("FormationInfo/Subordinates/{0}", From = 1, To = ArmyRules.MaxHeroes)]
    SceneObject[] markers = null!;

    // The largest distances between the centres of two markers, across and down.
    const float MaxWidth = 240;
    const float MaxHeight = 112;

    MidFormationInfoShow[] mMidFormationShow = [];

    /// <summary>
    /// The factor by which the markers are farther apart than on a small layout, to leave room for the names below
    /// them.
    /// </summary>
    public float Spacing { get; set; } = 1;

    public void Init()
    {
        Layouts.Bind(this, Owner);
        mMidFormationShow = Array.ConvertAll(markers, static marker => new MidFormationInfoShow(marker));
    }

    public void ShowFormationInfo(DFormationInfo? formation)
    {
        if (formation is null)
            return;
        var (centreX, scaleX) = GetCentreAndScale(formation.Arrays, static position => position.DisPosX, MaxWidth);
        var (centreY, scaleY) = GetCentreAndScale(
            formation.Arrays,
            static position => position.DisPosY,
            MaxHeight * Spacing
        );
        for (var i = 0; i < mMidFormationShow.Length; i++)
        {
            var marker = mMidFormationShow[i];
            marker.Active = i < formation.Arrays.Length;
            if (!marker.Active)
                continue;
            var position = formation.Arrays[i];
            marker.SetPostion((position.DisPosX - centreX) * scaleX, (position.DisPosY - centreY) * scaleY);
            marker.SetPosName(API.Text.GetUIString(position.StationName));
            marker.SetSoldierType(position.SoldierType);
        }
        API.UITools.SetRawImage(mRawImageFormation, ResourceDefine.FormationPath, formation.TextureName);
    }

    /// <summary>
    /// Returns the centre of all markers along one axis, and the factor for their distances, which is smaller if they
    /// wouldn't fit.
    /// </summary>
    (float Middle, float Step) GetCentreAndScale(
        DFormationInfo.NodeInfo[] positions,
        Func<DFormationInfo.NodeInfo, float> getCoordinate,
        float maxLength
    )
    {
        if (positions.Length == 0)
            return (0, Spacing);
        var first = positions.Min(getCoordinate);
        var last = positions.Max(getCoordinate);
        return ((first + last) / 2, Math.Min(Spacing, maxLength / (last - first)));
    }

    /// <param name="index">The position, starting with 0.</param>
    public void SetGeneral(General? hero, int index) => mMidFormationShow.ElementAtOrDefault(index)?.SetGeneral(hero);

    /// <summary>Releases the markers. A window must call this before it is destroyed itself.</summary>
    public void OnDestroy()
    {
        foreach (var marker in mMidFormationShow)
            marker.OnDestroy();
        mMidFormationShow = [];
    }
}
