namespace Ordovan.GameLogic.Tools;

/// <summary>The kinds of pictures that a layer of the map can show.</summary>
public enum MapLevel
{
    WOLRD,
    PROVINCE,
    CITY,
    COUNTY,
    FOG,
    WORLDFOG,
    SIDE,
    CreateRole_ChooseProvince = 501,
    PreLoadTexture,
}
