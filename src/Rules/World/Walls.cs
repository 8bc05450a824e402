using static com.bcv.qx.shared_session.SessionErrors;

namespace com.bcv.qx.shared_session.handlers;

/// <summary>Fences, walls and hedges.</summary>
public class Walls : Tiles<WallPlayerState>
{
    public Walls(AllGameData gd, AllPlayerState ps, string? uid = null) : base(gd, ps, uid) { }

    protected override List<WallPlayerState> PlacedTiles => state.getPublicState().getWalls();
    protected override int GetId(WallPlayerState tile) => tile.getId();

    /// <summary>
    /// Places a wall tile for free, or changes the type of the wall tile that is in the cell. Refused at too low a level, and when anything
    /// else is in the way.
    /// </summary>
    /// <param name="type_id">The wall's id in the game data.</param>
    public SessionHandlerResult buildWall(int type_id, int pos_x, int pos_y)
    {
        if (data.getOneOfWalls(type_id) is not { } wallData)
            return Refused(WRONG_GAMEDATA, $"Wall with {type_id} not exists");
        if (PlayerLevel < wallData.getRequiredLevel())
            return Refused(LOW_EXP, "User has lower level than required to build the wall");

        return PlaceTile(wallData, pos_x, pos_y,
            () => new WallPlayerState().setId(state.getPrivateState().getIdGenerator().TakeWallId()).setDataId(type_id),
            tile => tile.setDataId(type_id));
    }

    /// <summary>Removes one wall tile.</summary>
    /// <param name="instance_id">The tile's id in the save.</param>
    public SessionHandlerResult removeWall(int instance_id) => RemoveTile(instance_id, $"Wall with{instance_id} not exists");
    /// <summary>Removes all these wall tiles, or none if one of them does not exist.</summary>
    /// <param name="instance_ids">The tiles' ids in the save.</param>
    public SessionHandlerResult removeWalls(List<int> instance_ids) => RemoveTiles(instance_ids);
}
