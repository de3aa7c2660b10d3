namespace Ordovan.GameLogic.UI;

/// <summary>
/// The layout of a formation: its symbol, and for each position a marker with the required soldier type or the hero.
/// </summary>
public sealed class FormationShow : Component
{
    [Child("RawImage")]
    CRawImage mRawImageFormation = null!;

    [Child("FormationInfo/Subordinates/{0}", From = 1, To = 5)]
    SceneObject[] places = null!;

    // The largest distances between the centres of two markers, across and down.
    const float Widest = 240;
    const float Highest = 112;

    MidFormationInfoShow[] mMidFormationShow = [];

    /// <summary>
    /// The factor by which the markers are farther apart than on a small layout, to leave room for the names below
    /// them.
    /// </summary>
    public float Room { get; set; } = 1;

    public void Init()
    {
        Layouts.Bind(this, Owner);
        mMidFormationShow = Array.ConvertAll(places, static place => new MidFormationInfoShow(place));
    }

    public void ShowFormationInfo(DFormationInfo? formation)
    {
        if (formation is null)
            return;
        var (middleX, stepX) = Fit(formation.Arrays, static station => station.DisPosX, Widest);
        var (middleY, stepY) = Fit(formation.Arrays, static station => station.DisPosY, Highest * Room);
        for (var i = 0; i < mMidFormationShow.Length; i++)
        {
            var place = mMidFormationShow[i];
            place.Active = i < formation.Arrays.Length;
            if (!place.Active)
                continue;
            var station = formation.Arrays[i];
            place.SetPostion((station.DisPosX - middleX) * stepX, (station.DisPosY - middleY) * stepY);
            place.SetPosName(API.Text.GetUIString(station.StationName));
            place.SetSoldierType(station.SoldierType);
        }
        API.UITools.SetRawImage(mRawImageFormation, ResourceDefine.FormationPath, formation.TextureName, "default");
    }

    /// <summary>
    /// Returns the centre of all markers and the scale of their distances, which is smaller if they wouldn't fit.
    /// </summary>
    (float Middle, float Step) Fit(
        DFormationInfo.NodeInfo[] stations,
        Func<DFormationInfo.NodeInfo, float> at,
        float most
    )
    {
        if (stations.Length == 0)
            return (0, Room);
        var first = stations.Min(at);
        var last = stations.Max(at);
        return ((first + last) / 2, Math.Min(Room, most / (last - first)));
    }

    /// <param name="index">The position, starting with 0.</param>
    public void SetGeneral(General? hero, int index)
    {
        if ((uint)index < (uint)mMidFormationShow.Length)
            mMidFormationShow[index].SetGeneral(hero);
    }

    /// <summary>Releases the markers. A window must call this before it is destroyed itself.</summary>
    public void OnDestroy()
    {
        foreach (var place in mMidFormationShow)
            place.OnDestroy();
        mMidFormationShow = [];
    }

    // ---------- not in use

    /// <summary>Not in use. Shows a picture of the formation that was loaded elsewhere, in its original size.</summary>
    public void OnFormationBg(object? asset, string strFileName, VarStore? args)
    {
        if (asset is not Texture picture || !mRawImageFormation.Alive)
        {
            Helper.Asset.UnLoadAsset(asset);
            return;
        }
        mRawImageFormation.Owner.SetActive(true);
        mRawImageFormation.Texture = picture;
        mRawImageFormation.NativeSize();
    }
}

/// <summary>The marker of one position in the layout.</summary>
public sealed class MidFormationInfoShow(SceneObject root) : ISubUI(root)
{
    /// <summary>The value in the configuration for positions that take any soldier type.</summary>
    const string AnySoldierType = "Any";

    [Child("DetailBG/pos")]
    CText mTextPosName = null!;

    [Child("DetailBG/type")]
    CImage mImageGeneralType = null!;

    [Child("DetailBG/Mask/heroIcon")]
    CPhotoImage m_PhotoImage = null!;

    public void SetPosName(string name) => mTextPosName.text = name;

    public void SetPostion(float x, float y) => ((CanvasRect)gameObject!.Transform).AnchoredPosition = new(x, y);

    public void SetSoldierType(string type) => mImageGeneralType.ChangeSprite(SpriteOf(type));

    internal static bool IsSpecificType(string type) => type is not ("" or AnySoldierType);

    internal static string SpriteOf(string type) => IsSpecificType(type) ? "SoldierType_" + type : "default";

    public void SetGeneral(General? hero)
    {
        m_PhotoImage.Owner.SetActive(hero is not null);
        mImageGeneralType.Owner.SetActive(hero is null);
        if (hero is not null)
            m_PhotoImage.SetTexture(API.UITools.GetHeroPath(hero.strID));
    }
}
