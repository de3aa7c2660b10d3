using Direction = Ordovan.Launch.Define.GameDefine.Direction;

namespace Ordovan.Logic.InnerCity;

/// <summary>An army that stands in the city's yard, with a sign above it.</summary>
public abstract class AssembleObject : PathingObject
{
    const float SignMargin = 50;

    InnerStaticObject? innerArmyObject;

    static HeadInfoPanelService? Signs => API.UIService.Running<HeadInfoPanelService>();

    public abstract string ArmyUID { get; }

    /// <summary>The name on the army's sign, and the ID of the hero who leads it. Null if no sign is shown.</summary>
    public abstract (string Name, string Hero)? Shown { get; }

    public override bool Init(VarStore args)
    {
        base.Init(args);
        Read(args.Get<Arguments>().About);
        bInit = true;
        SetModel();
        return true;
    }

    /// <summary>Reads the data of the army that stands here.</summary>
    protected abstract void Read(object? army);

    /// <summary>Updates the army after its row has changed, for example because another hero leads it.</summary>
    public void Follow(object army)
    {
        Read(army);
        ForceUpdate();
    }

    void SetModel()
    {
        innerArmyObject = new InnerFormationObject();
        innerArmyObject.Create(Transform);
        mModel = innerArmyObject.gameObject;
        if (mCollider is not null && innerArmyObject.Points is [var a, var b, var c, var d])
            mCollider.Mesh = new() { Points = [a, b, d, c], Triangles = [0, 1, 2, 0, 2, 3] };
        innerArmyObject.Play(Direction.Down_Left);
        API.Tools.SetLayer(Owner, MainCityScene.Layer);
        ForceUpdate();
    }

    public override float GetSpriteHeight() =>
        innerArmyObject is { Points.Count: > 0 } army
            ? army.Points.Max(static point => Math.Abs(point.Y)) * MainCityScene.PixelsPerUnit + SignMargin
            : 0;

    public override void PlayAnimation(string name) => innerArmyObject?.Play(name);

    public override void ForceUpdate()
    {
        if (Shown is not null)
            Signs?.InitCharacterHead(this);
    }

    public override void OnRemove()
    {
        Signs?.RemoveHeadInfo(BuildUintType.Character, GetNpcID());
        innerArmyObject?.Destroy();
        innerArmyObject = null;
        mModel = null;
    }
}

/// <summary>One of the player's own armies that is in the city.</summary>
public sealed class FormationObject : AssembleObject
{
    CityArmyData row = new();

    public override string ArmyUID => row.ArmyUID;
    public string HeroConfigID => row.MainGeneralCfgID;

    public override CharacterType GetCharacterType() => CharacterType.Formation;

    public override (string Name, string Hero)? Shown =>
        (DSerMgr.Ins.SuperItemSer.GetHeroInfoByHeroId(HeroConfigID)?.Name ?? "", HeroConfigID);

    protected override void Read(object? army) => row = army as CityArmyData ?? row;
}

/// <summary>An army that guards the city but lives elsewhere.</summary>
public sealed class TransferObject : AssembleObject
{
    public TransferArmyData? armyData { get; private set; }
    public override string ArmyUID => armyData?.ArmyUID ?? "";

    public override CharacterType GetCharacterType() => CharacterType.Transfer;

    public override (string Name, string Hero)? Shown =>
        armyData is { } army ? (army.PlayerName, army.MainGeneralConfigID) : null;

    protected override void Read(object? army) => armyData = army as TransferArmyData;
}
