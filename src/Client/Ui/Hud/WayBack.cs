namespace Client;

/// <summary>Who has lost himself in the woods finds a way back to his zoo.</summary>
sealed class WayBack : Component
{
    const double Pause = 0.5;

    Node sign = null!;
    double next;

    protected override void OnCreated()
    {
        sign = Node.Corner(0.5f, 0).Medal(Studio.Picture("Zoo_Gate", from: new(0.3f, 0.2f, -1)), "UI/Main_Menu/Home", 0, 46, 92,
            Dye.Green).Node;
        sign.Get<Button>()!.Clicks.Add(() => CameraController.I.Move(Nearest));
        sign.Active = false;
    }

    /// <summary>Of all buildings the one to which it is not far.</summary>
    static Vector3 Nearest => BuildingsController.I.Buildings.Where(house => !house.isTempBuilding).Select(house => house.RealCenter)
        .OrderBy(place => Vector3.Distance(place, CameraController.I.Target)).FirstOrDefault(CameraController.Entrance.Ground);

    protected override void OnUpdate()
    {
        if (Clock.RealTime < next) return;
        next = Clock.RealTime + Pause;
        var seen = CameraController.I.MainCam.ToViewport(Nearest);
        sign.Active = seen.X is < 0 or > 1 || seen.Y is < 0 or > 1;
    }
}
