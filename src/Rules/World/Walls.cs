using static com.bcv.qx.shared_session.SessionErrors;

namespace com.bcv.qx.shared_session.handlers;

/// <summary>Fences, walls and hedges.</summary>
public class Walls : Tiles<WallPlayerState>
{
    public Walls(AllGameData gd, AllPlayerState ps, string? uid = null) : base(gd, ps, uid) { }

    protected override List<WallPlayerState> PlacedTiles => state.getPublicState().getWalls();
    protected override int GetId(WallPlayerState tile) => tile.getId();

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

    public SessionHandlerResult removeWall(int instance_id) => RemoveTiles(instance_id, $"Wall with{instance_id} not exists");
    public SessionHandlerResult removeWalls(List<int> instance_ids) => RemoveTiles(instance_ids);
}
