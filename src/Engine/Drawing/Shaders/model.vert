layout(location = 0) in vec3 place;
layout(location = 1) in vec4 normalAndJoint;
layout(location = 2) in vec4 color;
layout(location = 3) in vec2 uv;
layout(location = 5) in vec4 worldX;
layout(location = 6) in vec4 worldY;
layout(location = 7) in vec4 worldZ;
layout(location = 8) in float pose;

uniform mat4 eye;

#ifdef JOINTED
uniform sampler2D joints;

// Three texels for a joint, 256 joints in a row.
void move(inout vec4 at, inout vec3 normal)
{
    if (pose < 0.0) return;
    int joint = int(pose) + int(normalAndJoint.w * 32767.0 + 0.5);
    ivec2 texel = ivec2((joint & 255) * 3, joint >> 8);
    vec4 x = texelFetch(joints, texel, 0);
    vec4 y = texelFetch(joints, texel + ivec2(1, 0), 0);
    vec4 z = texelFetch(joints, texel + ivec2(2, 0), 0);
    at.xyz = vec3(dot(x, at), dot(y, at), dot(z, at));
    normal = vec3(dot(x.xyz, normal), dot(y.xyz, normal), dot(z.xyz, normal));
}
#else
void move(inout vec4 at, inout vec3 normal) {}
#endif

#ifdef LIT
uniform float lying;    // 1 for what lies flat on the ground
out vec3 surface;
out vec4 paint;
#ifdef SHADOWED
uniform mat4 sunEye;
uniform float shadowLift;
out vec3 sunPlace;
#endif
#ifdef TEXTURED
out vec2 texturePlace;
#endif
#endif

void main()
{
    vec4 at = vec4(place, 1.0);
    vec3 normal = normalAndJoint.xyz;
    move(at, normal);
    vec4 world = vec4(dot(worldX, at), dot(worldY, at), dot(worldZ, at), 1.0);
    gl_Position = eye * world;
#ifdef LIT
    // Dividing by the squared scale keeps normals upright on squeezed models.
    vec3 scale = worldX.xyz * worldX.xyz + worldY.xyz * worldY.xyz + worldZ.xyz * worldZ.xyz;
    normal /= max(scale, 1e-6);
    surface = normalize(vec3(dot(worldX.xyz, normal), dot(worldY.xyz, normal), dot(worldZ.xyz, normal)));
    // The low edges of paths and patches are lit like the ground, or they would draw dark lines on it.
    surface = mix(surface, vec3(0.0, 1.0, 0.0), lying);
    paint = vec4(color.rgb * color.rgb, color.a);
#ifdef SHADOWED
    sunPlace = (sunEye * vec4(world.xyz + surface * shadowLift, 1.0)).xyz;
#endif
#ifdef TEXTURED
    texturePlace = uv;
#endif
#endif
}
